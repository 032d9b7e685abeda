import assert from 'node:assert/strict';
import { test } from 'node:test';
import { all, column, scalar } from '../core/database/database.ts';
import { ask, change, idOf, signIn } from '../core/testing/testing.ts';
import { householdGoodsIn } from '../foods/whichFood.ts';
import { bag, connect, invoicesOf, order, pageOf, rice, upload } from '../retailers/testing.ts';

const [nora, sam] = await Promise.all([signIn('Nora'), signIn('Sam')]);

test('hidden invoices stay hidden when their connection is deleted', async () => {
  const seen = async () => (await invoicesOf(nora)).length;
  const before = await seen();
  const connectionId = await connect(sam);
  await upload(sam, connectionId, '7', pageOf({ order: order('7', [rice, bag]) }));
  assert.equal(await seen(), before + 1);
  await ask(
    sam,
    `mutation { updateStoreConnection(connectionId: ${connectionId}, visibilityPreference: false) { message } }`,
  );
  await ask(sam, `mutation { deleteStoreConnection(id: ${connectionId}) { message } }`);
  assert.equal(await seen(), before);
  const [kept, ...others] = await invoicesOf(sam);
  assert.equal(others.length, before);
  const linesSeenBy = async (token: string) => {
    const { data } = await ask<{ purchases: { edges: object[] } }>(
      token,
      `{ purchases(ids: [], invoiceIds: [${kept.id}]) { edges { node { id } } } }`,
    );
    return data.purchases.edges.length;
  };
  assert.deepEqual([await linesSeenBy(nora), await linesSeenBy(sam)], [0, 2]);

  type Waiting = { householdPurchases: { edges: { node: { id: string } }[] } };
  const waiting = async (token: string) => {
    const { data } = await ask<Waiting>(
      token,
      '{ householdPurchases(status: "Pending") { edges { node { id } } } }',
    );
    return data.householdPurchases.edges.map(({ node }) => node.id);
  };
  const waitingForNora = await waiting(nora);
  const hidden = (await waiting(sam)).filter(id => !waitingForNora.includes(id));
  assert.equal(hidden.length, 1);
  const { data } = await ask<{ purchases: { edges: object[] } }>(
    nora,
    `{ purchases(ids: [${hidden}]) { edges { node { id } } } }`,
  );
  assert.deepEqual(data.purchases.edges, []);
});

test('an order of a shared account is hidden only if all who import it hide it', async () => {
  const content = pageOf({ order: order('shared', [rice]) });
  const hide = (id: string, isVisible: boolean) =>
    change(
      sam,
      `updateStoreConnection(connectionId: ${id}, visibilityPreference: ${isVisible}) { message }`,
    );
  const [ofNora, ofSam] = [await connect(nora), await connect(sam)];
  const seen = async () => (await invoicesOf(nora)).length;
  const before = await seen();
  await hide(ofSam, false);
  await upload(sam, ofSam, 'shared', content);
  assert.equal(await seen(), before);
  await upload(nora, ofNora, 'shared', content);
  assert.equal(await seen(), before + 1);
  await hide(ofSam, true);
});

test('a product that somebody has chosen for a line also counts for equal lines and later receipts', async () => {
  const line = { ...bag, name: 'MYSTERY 12' };
  const other = { ...line, price: 3 };
  const buy = async (user: string, connection: string, orderId: string) => {
    const content = pageOf({ order: order(orderId, [line, line, other]) });
    await upload(user, connection, orderId, content);
    const invoiceId = scalar<number>('SELECT max(id) FROM invoices');
    const lines = () =>
      all<{ id: number; productId: number | null }>(
        'SELECT * FROM purchases WHERE invoiceId = ? ORDER BY id',
        invoiceId,
      );
    return { lines, products: () => lines().map(({ productId }) => productId) };
  };
  const choose = ({ id }: { id: number }, productId: number) =>
    ask(
      nora,
      `mutation { editPurchaseMutation(purchaseId: ${id}, productId: ${productId}) { message } }`,
    );
  const [rice, milk] = ['Jasmine Rice', 'Whole Milk'].map(name =>
    idOf('products', 'productName', name),
  );

  const connection = await connect(sam);
  const first = await buy(sam, connection, '31');
  await choose(first.lines()[0], rice);
  assert.deepEqual(first.products(), [rice, rice, null], 'another price may be another flavour');
  const second = await buy(sam, connection, '32');
  assert.deepEqual(second.products(), [rice, rice, rice]);
  const grace = await signIn('Grace');
  const ofOthers = await buy(grace, await connect(grace), '33');
  assert.deepEqual(ofOthers.products(), [null, null, null], 'others decide for themselves');

  await choose(first.lines()[2], milk);
  const third = await buy(sam, connection, '34');
  assert.deepEqual(third.products(), [null, null, null], 'the name stands for several products');
});

test('what is in an order is recognised without barcodes, and the user is asked about uncertain items', async () => {
  const items = [
    'GRND TRKY 93/7',
    'Meadow Lane Sharp Cheddar',
    'Peach Surprise',
    'Bath Towel',
    'PPR TWLS 6RL',
    'Clearbrook Toilet Tissue',
  ];
  await upload(
    nora,
    await connect(nora),
    '8',
    pageOf({
      order: order(
        '8',
        items.map(name => ({ name, upc: null, quantity: 1, price: 1 })),
      ),
    }),
  );
  type Line = {
    id: string;
    status: string;
    harvestedName: string;
    product: { productName: string; coreIngredient: { name: string } | null } | null;
    suggestedIngredient: { id: string; name: string } | null;
  };
  const lines = async () => {
    const [{ id }] = await invoicesOf(nora);
    const { data } = await ask<{ invoicePurchases: { edges: { node: Line }[] } }>(
      nora,
      `{ invoicePurchases(invoiceId: ${id}) { edges { node { id status harvestedName
           product { productName coreIngredient { name } } suggestedIngredient { id name } } } } }`,
    );
    return data.invoicePurchases.edges.map(({ node }) => node);
  };
  const shown = ({ status, product, suggestedIngredient }: Line) =>
    [status, product?.productName, product?.coreIngredient?.name, suggestedIngredient?.name].join();
  assert.deepEqual((await lines()).map(shown), [
    'IN_STOCK,Ground Turkey,ground turkey,',
    'IN_STOCK,Meadow Lane Sharp Cheddar,cheddar,',
    'PENDING,,,peaches',
    'PENDING,,,',
    'IN_STOCK,Paper Towels,,',
    'IN_STOCK,Clearbrook Toilet Tissue,,',
  ]);

  const unsure = (await lines())[2];
  await ask(
    nora,
    `mutation { identifyPurchase(purchaseId: ${unsure.id}, ingredientId: ${unsure.suggestedIngredient?.id}) { message } }`,
  );
  assert.equal(shown((await lines())[2]), 'IN_STOCK,Peach Surprise,peaches,');
  const { data } = await ask<{ identifyPurchase: { success: boolean } }>(
    sam,
    `mutation { identifyPurchase(purchaseId: ${unsure.id}, ingredientId: 1) { success } }`,
  );
  assert.equal(data.identifyPurchase.success, true, 'a housemate may identify it, too');
});

test('receipts can name all household goods of the catalog', () => {
  const goods = column<string>(
    `SELECT lower(productName) AS name FROM products
     WHERE isDefault AND coreIngredientId IS NULL AND publishedById IS NULL`,
  );
  assert.notEqual(goods.length, 0);
  assert.deepEqual(goods.map(householdGoodsIn), goods);
});
