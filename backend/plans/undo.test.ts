import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { column, run, scalar } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { ask, idOf, signIn } from '../core/testing/testing.ts';

const nora = await signIn('Nora');
const { householdId } = userByEmail('nora@larderix.example') as User;
const [milk, cheddar] = ['Whole Milk', 'Sharp Cheddar'].map(name =>
  idOf('products', 'productName', name),
);

async function send(mutation: string) {
  const { data, errors } = await ask<Record<string, Record<string, string[]>>>(
    nora,
    `mutation { ${mutation} }`,
  );
  assert.equal(errors, undefined);
  return Object.values(data)[0];
}

/** Returns what the household sees on its list, in its plan, pantry, receipts and spending. */
async function everything() {
  const { data, errors } = await ask(
    nora,
    `{
      shoppingList {
        shoppinglistitemSet { edges { node {
          id title quantity unit { name } onTheList completed category { name } } } }
        shoppinglistrecipeSet { edges { node { scaleFactor onTheListItemsCount recipe { id } } } }
      }
      plan { planitemSet { edges { node { id status quantity scheduledDays } } } }
      householdPurchases(first: 500) { edges { node {
        id availableQuantity frozen expirationDate pantrycategorySet { edges { node { id } } } } } }
      history: householdPurchases(historyFilter: true, first: 500) {
        edges { node { id availableQuantity consumedAt } } }
      invoiceList { edges { node { id total itemCount pantryCount reviewed } } }
      invoiceSummary { data }
      spendByProductCategory { data }
    }`,
  );
  assert.equal(errors, undefined);
  return data;
}

// The plan needs more milk than there is, and somebody has changed its item on the list.
beforeEach(async () => {
  run(
    "UPDATE plans SET syncToSl = 1 WHERE householdId = ? AND currentState = 'FOLLOWING'",
    householdId,
  );
  await send(`addCollectionItemToPlan(productId: ${milk}, quantity: 3) { success }`);
  const [item] = column<number>`
    SELECT id FROM shoppingListItems WHERE householdId = ${householdId} AND productId = ${milk}`;
  await send(`updateShoppingListItems(itemIds: [${item}], category: "Snacks") { success }`);
});

const both = `productIds: [${milk}, ${cheddar}]`;

/** Each does something with what was partly there before, and returns what its "Undo" sends. */
const DEEDS: Record<string, () => Promise<string>> = {
  'products are put on the list': async () => {
    const { createdIds } = await send(`addProductsToShoppingList(${both}) { createdIds }`);
    return `deleteShoppingListItems(itemIds: [${createdIds}]) { success }`;
  },
  'products are bought again': async () => {
    const bought = await send(`createPurchases(boughtAgain: true, ${both}) { purchaseIds }`);
    return `deletePurchase(purchaseList: [${bought.purchaseIds}]) { success }`;
  },
  'everything is used up': async () => {
    const ids = column<number>(
      "SELECT id FROM purchases WHERE householdId = ? AND status = 'IN_STOCK'",
      householdId,
    );
    await send(`updatePurchase(purchaseList: [${ids}], status: "Consumed") { message }`);
    return `updatePurchase(purchaseList: [${ids}], status: "In Stock") { message }`;
  },
};

async function doAndUndo(deed: string) {
  const before = await everything();
  const undo = await DEEDS[deed]();
  assert.notDeepEqual(await everything(), before);
  await send(undo);
  assert.deepEqual(await everything(), before);
}

for (const deed of Object.keys(DEEDS)) {
  test(`after an "Undo", nothing tells that ${deed}`, () => doAndUndo(deed));
}

for (const deed of ['everything is used up', 'products are bought again']) {
  test(`an "Undo" brings back the ticks of planned food, too, when ${deed}`, async () => {
    await send('checkUncheckShoppingListItems(checked: true, updateAll: true) { success }');
    await doAndUndo(deed);
  });
}

type Item = { id: string; category: object };
type List = { shoppinglistitemSet: { edges: { node: Item }[] } };

const itemOf = (productId: number) =>
  scalar<number>`
    SELECT id FROM shoppingListItems WHERE householdId = ${householdId} AND productId = ${productId}`;

test('an "Undo" brings back planned food with all that people had decided about it', async () => {
  run('DELETE FROM purchases WHERE productId = ?', cheddar);
  await send(`addCollectionItemToPlan(productId: ${cheddar}) { success }`);
  const edit = 'title: "Cheddar for Sam", category: "Snacks"';
  await send(`updateShoppingListItems(itemIds: [${itemOf(cheddar)}], ${edit}) { success }`);
  await doAndUndo('products are bought again');
});

test('what somebody has chosen since stays after an "Undo", which brings back the rest', async () => {
  const readMilk = async () => {
    const { shoppingList } = await everything();
    const { edges } = (shoppingList as List).shoppinglistitemSet;
    return edges.find(({ node }) => node.id === String(itemOf(milk)))?.node;
  };
  const before = await readMilk();
  const undo = await DEEDS['products are bought again']();
  await send(`updateShoppingListItems(itemIds: [${itemOf(milk)}], category: "Bakery") { success }`);
  const chosen = await readMilk();
  await send(undo);
  assert.notDeepEqual(chosen?.category, before?.category);
  assert.deepEqual(await readMilk(), { ...before, category: chosen?.category });
});
