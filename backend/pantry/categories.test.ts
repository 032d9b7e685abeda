import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { timeOfChange } from '../core/changes/timeOfChange.ts';
import { addRow } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { ask, change } from '../core/testing/testing.ts';
import { fileAlsoUnder } from './categories.ts';
import { freezeFiledFood } from './followProducts.ts';
import { setFrozen } from './keeping.ts';
import { addPurchases } from './purchases.ts';
import {
  type Category,
  type Connection,
  categories,
  categoryNamed,
  inPantry,
  nodes,
  nora,
  PURCHASES,
  type Purchase,
  productNames,
  purchasesIn,
} from './testing.ts';

test('a new category gets the chosen position, and default categories can’t be renamed', async () => {
  const names = async () => (await categories(nora)).map(({ name }) => name);
  const before = await names();
  await change(nora, 'addCategory(name: " Garage Fridge ", position: 1) { success }');
  assert.deepEqual(await names(), before.toSpliced(1, 0, 'Garage Fridge'));

  const again = await change(nora, 'addCategory(name: "garage fridge") { success message }');
  assert.deepEqual(again, {
    success: false,
    message: 'There is already a category "garage fridge"',
  });
  // Another member was offline and has added the same one, with food in it.
  const shared = await change<{ categoryId: string }>(
    nora,
    'addCategory(name: "garage fridge", seenSecondsAgo: 60) { categoryId }',
  );
  assert.equal(shared.categoryId, (await categoryNamed(nora, 'Garage Fridge')).id);

  const dairy = await categoryNamed(nora, 'Dairy');
  const place = (await names()).indexOf('Dairy');
  await change(
    nora,
    `editCategory(categoryId: ${dairy.id}, name: "Cows", isActive: false) { success }`,
  );
  assert.ok(!(await names()).includes('Dairy'));
  const hidden = (await categories(nora, null)).at(-1);
  assert.equal(hidden?.name, 'Dairy');
  assert.notEqual(hidden?.updatedAt, dairy.updatedAt);

  // The application only sends the shown categories when the user moves one. The hidden one must
  // keep its place.
  const shown = await categories(nora);
  await change(
    nora,
    `editCategories(orderedCategoriesIds: [${shown.toReversed().map(({ id }) => id)}]) { success }`,
  );
  assert.deepEqual(await names(), shown.map(({ name }) => name).toReversed());
  assert.equal((await categories(nora, null)).length, shown.length + 1);
  await change(nora, `editCategory(categoryId: ${dairy.id}, isActive: true) { success }`);
  assert.equal((await names()).indexOf('Dairy'), place);
});

test('late changes of categories leave what a housemate has decided since', async () => {
  for (const name of ['Cellar', 'Shed'])
    await change(nora, `addCategory(name: "${name}") { success }`);
  const cellar = await categoryNamed(nora, 'Cellar');
  const shed = await categoryNamed(nora, 'Shed');
  const made = (device: string, minutesAgo: number) =>
    `madeSecondsAgo: ${minutesAgo * 60}, deviceUuid: "${device}"`;
  const edit = (what: string) =>
    change(nora, `editCategory(categoryId: ${cellar.id}, ${what}) { success }`);

  await edit(`name: "Vault", ${made('tablet', 10)}`);
  await edit(`name: "Basement", isActive: false, ${made('phone', 20)}`);
  const vault = (await categories(nora, null)).find(({ id }) => id === cellar.id);
  assert.deepEqual(
    [vault?.name, (await categories(nora)).some(({ id }) => id === cellar.id)],
    ['Vault', false],
  );

  const seen = (await categories(nora)).map(({ id }) => id);
  const moveShed = (place: number, device: string, minutesAgo: number) => {
    const others = seen.filter(id => id !== shed.id);
    const order = `orderedCategoriesIds: [${others.toSpliced(place, 0, shed.id)}], shownCategoriesIds: [${seen}]`;
    return change(nora, `editCategories(${order}, ${made(device, minutesAgo)}) { success }`);
  };
  await moveShed(3, 'tablet', 10);
  await moveShed(5, 'phone', 20);
  assert.equal((await categories(nora))[3].name, 'Shed');

  const remove = (device: string, minutesAgo: number) =>
    change<{ success: boolean; message: string | null }>(
      nora,
      `deleteCategory(categoryId: ${shed.id}, ${made(device, minutesAgo)}) { success message }`,
    );
  assert.match((await remove('phone', 15)).message ?? '', /changed the category "Shed" meanwhile/);
  assert.equal((await remove('phone', 5)).success, true);
  await change(nora, `deleteCategory(categoryId: ${cellar.id}) { success }`);
});

test('choosing categories replaces those of one purchase, but adds to those of several', async () => {
  const [snacks, meals] = await Promise.all(
    ['Snacks', 'Ready to Eat'].map(name => categoryNamed(nora, name)),
  );
  const [apples, bananas] = [await inPantry(nora, 'apples'), await inPantry(nora, 'bananas')];
  const filedUnder = async (searchTerm: string) =>
    nodes((await inPantry(nora, searchTerm)).pantrycategorySet)
      .map(({ name }) => name)
      .sort();

  const file = (what: string, ...ids: string[]) =>
    change(nora, `setPurchaseCategories(${what}, categoryIds: [${ids}]) { success }`);
  await file(`purchaseId: ${apples.id}`, snacks.id);
  assert.deepEqual(await filedUnder('apples'), ['Snacks']);
  await file(`purchaseList: [${apples.id}, ${bananas.id}]`, meals.id);
  assert.deepEqual(await filedUnder('apples'), ['Ready to Eat', 'Snacks']);
  assert.deepEqual(await filedUnder('bananas'), ['Fruits & Vegetables', 'Ready to Eat']);
  const deletedMeanwhile = '99999';
  await file(`purchaseId: ${apples.id}`, snacks.id, deletedMeanwhile);
  assert.deepEqual(await filedUnder('apples'), ['Snacks']);
  assert.deepEqual(await file(`purchaseId: ${apples.id}`, deletedMeanwhile), { success: false });
  await file(`purchaseId: ${apples.id}`);
  assert.deepEqual(await filedUnder('apples'), []);
  const uncategorized = await categoryNamed(nora, 'Uncategorized');
  assert.ok(productNames(await purchasesIn(uncategorized, 'ALPHABETICAL')).includes('Gala Apples'));
});

test('what earlier versions file under "Frozen", or have filed there, is frozen', async () => {
  const user = userByEmail('nora@larderix.example') as User;
  const frozen = await categoryNamed(nora, 'Frozen');
  const [bread, soup, stew] = ['Rye Bread', 'Pea Soup', 'Lamb Stew'].map(productName => {
    const [id] = addPurchases(user, [addRow('products', { productName })]);
    return id;
  });
  await change(
    nora,
    `setPurchaseCategories(purchaseId: ${bread}, shownCategoryIds: [], categoryIds: [${frozen.id}]) { success }`,
  );
  setFrozen(user, String(stew), true, timeOfChange());
  setFrozen(user, String(stew), false, timeOfChange());
  fileAlsoUnder([soup, stew], [Number(frozen.id)]);
  freezeFiledFood();
  const states = await Promise.all(
    ['Rye Bread', 'Pea Soup', 'Lamb Stew'].map(async name => {
      const { frozen, pantrycategorySet } = await inPantry(nora, name);
      return [frozen, nodes(pantrycategorySet).some(({ name }) => name === 'Frozen')];
    }),
  );
  assert.deepEqual(states, [
    [true, false],
    [true, false],
    [false, false],
  ]);
});

test('what is added by a category’s button is in that category', async () => {
  await change(nora, 'addCategory(name: "Cellar") { success }');
  const [wine, peas, soap] = ['Cellar Wine', 'Garden Peas', 'Hand Soap'].map(productName =>
    addRow('products', { productName }),
  );
  const add = async (product: number, name: string) => {
    const category = await categoryNamed(nora, name);
    await change(
      nora,
      `createPurchases(productIds: [${product}], categoryId: ${category.id}) { added }`,
    );
    return productNames(await purchasesIn(category, 'ALPHABETICAL'));
  };
  assert.deepEqual(await add(wine, 'Cellar'), ['Cellar Wine']);
  assert.ok((await add(peas, 'Frozen')).includes('Garden Peas'));
  assert.equal((await inPantry(nora, 'Garden Peas')).frozen, true);
  assert.ok((await add(soap, 'Uncategorized')).includes('Hand Soap'));
  const { pantrycategorySet } = await inPantry(nora, 'Hand Soap');
  assert.deepEqual(nodes(pantrycategorySet), [], 'this category fills itself');
});

test('the pages of a list are complete even if a row is removed between two of them', async () => {
  const everything = await categoryNamed(nora, 'All');
  const whole = await purchasesIn(everything, 'ALPHABETICAL');
  assert.equal(whole.totalCount, everything.totalCount);
  assert.deepEqual(
    productNames(whole),
    productNames(whole).toSorted((a, b) => (a.toLowerCase() < b.toLowerCase() ? -1 : 1)),
  );

  const firstPage = await purchasesIn(everything, 'ALPHABETICAL', '', 10);
  await change(nora, `deletePurchase(purchaseList: [${nodes(firstPage)[3].id}]) { success }`);
  const secondPage = await purchasesIn(
    everything,
    'ALPHABETICAL',
    firstPage.pageInfo.endCursor,
    10,
  );
  assert.deepEqual(
    [...productNames(firstPage), ...productNames(secondPage)],
    productNames(whole).slice(0, 20),
  );

  const end = await purchasesIn(everything, 'ALPHABETICAL', whole.pageInfo.endCursor, 10);
  assert.deepEqual(end.edges, []);
  assert.equal(end.pageInfo.endCursor, whole.pageInfo.endCursor, 'the place is kept at the end');
});

test('the overview sorts each category as the user has chosen, except those with an order of their own', async () => {
  type Overview = Connection<Category & { purchases: Connection<Purchase> }>;
  const overview = async () => {
    const { data } = await ask<{ householdPantryCategories: Overview }>(
      nora,
      `{ householdPantryCategories(isActive: true) { edges { node {
        id name purchases { ${PURCHASES} } } } } }`,
    );
    return nodes(data.householdPantryCategories);
  };
  const before = await overview();
  await change(nora, 'userSettingMutation(purchaseSortType: "ALPHABETICAL") { success }');
  const after = await overview();
  await change(nora, 'userSettingMutation(purchaseSortType: "EXPIRATION_WINDOW") { success }');

  for (const [index, category] of after.entries()) {
    const keepsOrder = ['Expiring Soon', 'Recently Added'].includes(category.name);
    const expected = keepsOrder
      ? before[index].purchases
      : await purchasesIn(category, 'ALPHABETICAL');
    assert.deepEqual(productNames(category.purchases), productNames(expected), category.name);
  }
});
