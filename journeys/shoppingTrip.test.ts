import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  asksFor,
  chooseNearestBranch,
  choosePicture,
  goBack,
  labelled,
  listRow,
  openShoppingList,
  openTab,
  shown,
  signInAtShop,
  tap,
} from './steps.ts';

const household = await Household.open();

const inSheet = (page: Page, text: string | RegExp) =>
  page.getByRole('dialog').getByText(text, { exact: true }).last();

const [nora, sam] = await Promise.all(
  (['nora', 'sam'] as const).map(async name => openShoppingList(await household.member(name))),
);

const leavesList = (name: string) => listRow(sam, name).waitFor({ state: 'detached' });

test('what Nora has ticked moves into the pantry, also for Sam', async () => {
  await listRow(nora, 'Blueberries').click();
  await listRow(nora, 'Eggs').click();
  await tap(nora, 'Add 2 Items to Pantry');
  await inSheet(nora, 'Continue without selecting a store').click();
  await inSheet(nora, 'Import from shopping list').click();
  await inSheet(nora, '2 items were added to your Pantry').waitFor();
  await leavesList('Blueberries');
  await leavesList('Eggs');
  await inSheet(nora, 'Okay').click();
  await shown(nora, '2 total / 2 in your pantry').waitFor();
});

test('when the trip seems over, Nora is asked once, and a connected store brings the rest', async () => {
  let isOver = true;
  await nora.route('**/graphql', route => {
    if (!isOver || !asksFor('shouldTriggerTripCompletedQuery', route.request())) {
      return route.continue();
    }
    isOver = false;
    return route.fulfill({ json: { data: { shouldTriggerTripCompleted: true } } });
  });
  await openTab(nora, 'SHOP');
  await inSheet(nora, 'Did you buy these items?').waitFor();
  await listRow(nora, 'Coffee').click();
  await inSheet(nora, 'Add 1 Item to Pantry').click();
  await nora.getByRole('dialog').getByRole('button', { name: 'Kroger' }).click();
  await inSheet(nora, 'Importing from Kroger').waitFor();
  await leavesList('Coffee');
  await inSheet(nora, 'Okay').click();
});

test('what Sam has bought elsewhere doesn’t wait for Nora’s order', async () => {
  for (const food of ['leeks', 'quinces']) {
    const addition = `addManualStringShoppingListItem(manualString: "${food}") { success }`;
    await household.ask('sam', `mutation { ${addition} }`);
  }
  await listRow(sam, 'Quinces').click();
  await listRow(nora, 'Leeks').click();
  await tap(nora, 'Add 2 Items to Pantry');
  await nora.getByRole('dialog').getByRole('button', { name: 'Kroger' }).click();
  await inSheet(nora, 'Importing from Kroger').waitFor();
  await leavesList('Quinces');
  await inSheet(nora, 'Okay').click();
  type Purchases = { edges: { node: { product: { productName: string } } }[] };
  const { householdPurchases } = await household.ask<{ householdPurchases: Purchases }>(
    'nora',
    '{ householdPurchases(first: 1) { edges { node { product { productName } } } } }',
  );
  assert.equal(householdPurchases.edges[0].node.product.productName, 'Quinces');
});

test('Nora connects the store on the way, and takes from its receipts what she still has', async () => {
  await listRow(nora, 'Buttermilk').click();
  await tap(nora, 'Add 1 Item to Pantry');
  await nora.getByRole('dialog').getByRole('button', { name: 'Walmart' }).click();
  await inSheet(nora, 'Yes, setup the connection now').click();

  await signInAtShop(nora, 'nora@larderix.example');
  await chooseNearestBranch(nora);
  await shown(nora, 'Walmart Connected!').waitFor();
  await leavesList('Buttermilk');
  await tap(nora, 'Continue');
  await nora.getByText('SELECT ALL').first().click();
  await nora.getByText(/^Add \d+ selected items to pantry$/).click();
  await nora.getByText(/\d+ products added to your Pantry/).waitFor();
});

test('ticked items stay on the list until a receipt has been scanned', async () => {
  await openTab(nora, 'SHOP');
  await listRow(nora, 'Maple syrup').click();
  await tap(nora, 'Add 1 Item to Pantry');
  const chooseReceipt = async () => {
    await inSheet(nora, 'Continue without selecting a store').click();
    await inSheet(nora, 'Scan a receipt').click();
  };
  await chooseReceipt();
  await goBack(nora);
  await tap(nora, 'Add 1 Item to Pantry');
  await chooseReceipt();
  await choosePicture(nora, 'Choose a photo', 'recipes/cherry-pie.webp');
  await tap(nora, 'Finish');
  await tap(nora, 'Retry');
  await choosePicture(nora, 'Choose a photo', 'samples/receipt.jpg');
  await listRow(sam, 'Maple syrup').waitFor();
  await tap(nora, 'Finish');
  await leavesList('Maple syrup');
  await shown(nora, 'Review Matches').waitFor();
  await labelled(nora, 'Close').click();
  await tap(nora, 'Discard');
});
