import assert from 'node:assert/strict';
import { test } from 'node:test';
import { one } from '../core/database.ts';
import { ask, signIn } from '../core/testing.ts';
import type { Order } from './orders.ts';

const [nora, grace] = await Promise.all([signIn('Nora'), signIn('Grace')]);
const { productName, upc } = one<{ productName: string; upc: string }>(
  "SELECT productName, upc FROM products WHERE productName = 'Jasmine Rice'",
) as { productName: string; upc: string };

const { data } = await ask<{
  createStoreConnectionMutation: { storeConnection: { id: string } };
}>(
  grace,
  `mutation { createStoreConnectionMutation(storeId: 1, credentialsStatus: "Verified", deviceUuid: "a") {
     storeConnection { id } } }`,
);
const connectionId = data.createStoreConnectionMutation.storeConnection.id;
await ask(
  grace,
  `mutation { updateStoreConnection(connectionId: ${connectionId}, downloadPreference: "ALL") { message } }`,
);

const rice = { name: productName, upc, quantity: 2, price: 7 };
const bag = { name: 'REUSE BAG', upc: null, quantity: 1, price: 0.5 };
const order = (orderId: string, items: object[], date = new Date().toISOString()) =>
  ({ orderId, date, total: 8, items }) as Order;

const pageOf = (content: object) =>
  `<script id="__NEXT_DATA__" type="x">${JSON.stringify({ props: { pageProps: content } })}</script>`;

const upload = (token: string, orderId: string, rawTextResponse: string) =>
  ask(
    token,
    `mutation ($id: ID, $requests: [SaveWebViewStoreResponseInput]) {
       processWebViewInvoiceResponsesMutation(storeConnectionId: $id, requests: $requests) { success } }`,
    {
      id: connectionId,
      requests: [{ url: `https://shop.example/orders/${orderId}`, rawTextResponse }],
    },
  );

type Invoice = { id: string; itemCount: number; pantryCount: number };
async function invoices() {
  const answer = await ask<{ invoiceList: { edges: { node: Invoice }[] } }>(
    grace,
    '{ invoiceList(storeId: 1, first: 10) { edges { node { id itemCount pantryCount } } } }',
  );
  return answer.data.invoiceList.edges.map(({ node }) => node);
}

test('an order is imported once; later it only brings what was added to it', async () => {
  await upload(grace, '1', pageOf({ order: order('1', [rice]) }));
  await upload(grace, '1', pageOf({ order: order('1', [rice]) }));
  assert.deepEqual(await invoices(), [{ ...(await invoices())[0], itemCount: 1, pantryCount: 1 }]);

  // Nobody knows what the bag is, so it waits on the invoice.
  await upload(grace, '1', pageOf({ order: order('1', [rice, bag]) }));
  const [invoice] = await invoices();
  assert.deepEqual([invoice.itemCount, invoice.pantryCount], [2, 1]);

  await ask(grace, `mutation { deleteInvoice(id: ${invoice.id}) { success } }`);
  await upload(grace, '1', pageOf({ order: order('1', [rice]) }));
  assert.deepEqual(await invoices(), []);
});

test('an order from long ago does not fill the pantry with spoilt food', async () => {
  const milk = one<{ upc: string }>("SELECT upc FROM products WHERE productName = 'Whole Milk'");
  const item = { name: 'Milk', upc: milk?.upc, quantity: 1, price: 3 };
  await upload(grace, '2', pageOf({ order: order('2', [item], '2026-01-02T10:00:00Z') }));
  const [invoice] = await invoices();
  assert.deepEqual([invoice.itemCount, invoice.pantryCount], [1, 0]);
});

for (const [what, text] of [
  ['no page data', '<p>Please enable scripts</p>'],
  ['another order', pageOf({ order: order('999', [rice]) })],
  ['amounts that are none', pageOf({ order: order('3', [{ ...rice, quantity: -2 }]) })],
  ['broken data', '<script id="__NEXT_DATA__">{"props":</script>'],
]) {
  test(`a page with ${what} brings nothing and breaks nothing`, async () => {
    const before = await invoices();
    const { errors } = await upload(grace, '3', text);
    assert.equal(errors, undefined);
    assert.deepEqual(await invoices(), before);
  });
}

test('nobody imports orders into another one’s connection', async () => {
  const { errors } = await upload(nora, '4', pageOf({ order: order('4', [rice]) }));
  assert.equal(errors?.[0].message, 'Store connection not found');
});
