import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import {
  answerTo,
  labelled,
  listRow,
  openCart,
  openShoppingList,
  shopPage,
  shown,
  signInAtShop,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();

type Listed = { node: { id: string; title: string; quantity: number | null; onTheList: boolean } };

/** Returns what is on the household's list, as the database has it. */
async function listed() {
  const { shoppingList } = await household.ask<{
    shoppingList: { shoppinglistitemSet: { edges: Listed[] } };
  }>(
    'sam',
    '{ shoppingList { shoppinglistitemSet { edges { node { id title quantity onTheList } } } } }',
  );
  return shoppingList.shoppinglistitemSet.edges
    .map(({ node }) => node)
    .filter(({ onTheList }) => onTheList);
}

const write = (member: 'nora' | 'sam', text: string) =>
  household.ask(
    member,
    `mutation { addManualStringShoppingListItem(manualString: "${text}") { success } }`,
  );

// Only milk is left of the list that the household begins with.
const others = (await listed()).filter(({ title }) => !/whole milk/i.test(title));
await household.ask(
  'nora',
  `mutation { deleteShoppingListItems(itemIds: [${others.map(({ id }) => id)}]) { success } }`,
);
await write('sam', 'salmon');
await write('sam', 'toothpaste');
await write('nora', 'jasmine rice');

const [nora, sam] = await Promise.all(
  (['nora', 'sam'] as const).map(async name => openShoppingList(await household.member(name))),
);

/** Returns the lines of Nora's cart on the retailer's own page. */
async function basket() {
  const tab = await nora.context().newPage();
  await tab.goto(`${household.address}/sites/target/cart`);
  const lines = await tab.getByRole('listitem').allTextContents();
  await tab.close();
  return lines.toSorted();
}

/** Returns what the last purchases have brought into the pantry. */
async function brought() {
  type Invoice = { node: { id: string; importSource: string } };
  const { invoiceList } = await household.ask<{ invoiceList: { edges: Invoice[] } }>(
    'sam',
    '{ invoiceList(first: 1) { edges { node { id importSource } } } }',
  );
  const [{ node: invoice }] = invoiceList.edges;
  if (invoice.importSource !== 'SHOPPING_LIST') return [];
  type Purchase = { node: { availableQuantity: number; product: { productName: string } } };
  const { invoicePurchases } = await household.ask<{ invoicePurchases: { edges: Purchase[] } }>(
    'sam',
    `{ invoicePurchases(invoiceId: ${invoice.id}) { edges { node {
         availableQuantity product { productName } } } } }`,
  );
  return invoicePurchases.edges
    .map(({ node }) => `${node.availableQuantity} × ${node.product.productName}`)
    .toSorted();
}

const BASKET = ['2 × Wild Cod Fillet', '1 × Jasmine Rice', '3 × Whole Milk'].toSorted();

test('the shop gets what Nora has swapped, raised and left in the cart', async () => {
  await openCart(nora, 'Target');
  await labelled(nora, 'Swap Atlantic Salmon Fillet').click();
  const swapped = answerTo(nora, 'swapShoppingCartItemMutation');
  await labelled(nora, 'Swap to Wild Cod Fillet').click();
  await swapped;
  const lineOf = (name: string) =>
    nora
      .locator('div')
      .filter({ has: labelled(nora, `Swap ${name}`) })
      .filter({ has: nora.getByLabel(/^More /) })
      .last();
  await lineOf('Wild Cod Fillet')
    .getByLabel(/^More /)
    .click();
  for (const _ of [2, 3])
    await lineOf('Whole Milk')
      .getByLabel(/^More /)
      .click();
  await lineOf('Fresh Mint Toothpaste')
    .getByLabel(/^Remove /)
    .click();
  await shown(nora, '1 Removed').waitFor();

  await tap(nora, 'Transfer items to your Target account');
  await tap(nora, 'OK');
  await shopPage(nora).getByText('Sign in').click();
  await signInAtShop(nora, 'nora@target.example');
  await shopPage(nora).getByRole('heading', { name: 'Your cart' }).waitFor();
  await until(async () => (await basket()).length > 0, 'The cart doesn’t arrive');
  assert.deepEqual(await basket(), BASKET);
});

test('the pantry gets the same, and the list keeps what Sam has asked for since', async () => {
  const rice = (await listed()).find(({ title }) => /rice/i.test(title));
  await household.ask(
    'sam',
    `mutation { updateShoppingListItems(itemIds: [${rice?.id}], quantity: 3) { success } }`,
  );
  await labelled(nora, 'Close').click();
  await tap(nora, 'Add 3 Items to Pantry');
  await tap(nora, 'Continue without selecting a store');
  await tap(nora, 'Import from shopping list');
  await shown(nora, '3 items were added to your Pantry').waitFor();
  assert.deepEqual(await brought(), BASKET);

  await listRow(sam, 'Whole milk').waitFor({ state: 'detached' });
  await listRow(sam, 'Toothpaste').waitFor();
  const left = (await listed()).map(({ title, quantity }) => `${quantity ?? ''} ${title}`.trim());
  assert.deepEqual(left.toSorted(), ['2 jasmine rice', 'toothpaste']);
});
