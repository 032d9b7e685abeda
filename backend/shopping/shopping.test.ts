import assert from 'node:assert/strict';
import { once } from 'node:events';
import { beforeEach, test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { giveNewHousehold, moveMember } from '../accounts/households.ts';
import { addRow, all, column, one, run, scalar } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { ask, device, signIn } from '../core/testing/testing.ts';

const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);

type Outcome = { success: boolean; message: string | null; itemIds?: string[] };
type Item = {
  id: string;
  title: string;
  itemType: string;
  quantity: number | null;
  quantityInGramsOrMl: number | null;
  completed: boolean;
  onTheList: boolean;
  unit: { name: string } | null;
  group: { id: string; quantityInGramsOrMl: number | null } | null;
  category: { parent: { name: string } | null } | null;
};
type Recipe = { onTheListItemsCount: number; scaleFactor: number; recipe: { title: string } };

/** Sends a mutation and returns its answer. */
async function change(field: string, selection = 'success message', token = nora) {
  const { data, errors } = await ask<Record<string, Outcome>>(
    token,
    `mutation { ${field} { ${selection} } }`,
  );
  assert.equal(errors, undefined);
  return Object.values(data)[0];
}

async function readList(token = nora) {
  const { data } = await ask<{
    shoppingList: {
      shoppinglistitemSet: { edges: { node: Item }[] };
      shoppinglistrecipeSet: { edges: { node: Recipe }[] };
    };
  }>(
    token,
    `{ shoppingList {
      shoppinglistitemSet { edges { node {
        id title itemType quantity quantityInGramsOrMl completed onTheList
        unit { name } group { id quantityInGramsOrMl } category { parent { name } } } } }
      shoppinglistrecipeSet { edges { node { onTheListItemsCount scaleFactor recipe { title } } } }
    } }`,
  );
  return {
    items: data.shoppingList.shoppinglistitemSet.edges.map(({ node }) => node),
    recipes: data.shoppingList.shoppinglistrecipeSet.edges.map(({ node }) => node),
  };
}

const titles = async (token = nora) =>
  (await readList(token)).items.filter(item => item.onTheList).map(({ title }) => title);

const idOf = (table: string, column: string, name: string) =>
  scalar<number>(`SELECT id FROM ${table} WHERE ${column} = ?`, name);
const milk = idOf('products', 'productName', 'Whole Milk');
const eggs = idOf('coreIngredients', 'name', 'eggs');

const NO_TRIP_YET = 'DELETE FROM shoppingTrips';
beforeEach(() => {
  for (const clear of ['DELETE FROM shoppingListItems', 'DELETE FROM listRecipes', NO_TRIP_YET])
    run(clear);
});

const ADD_MILK = `addProductsToShoppingList(productIds: [${milk}])`;
const ADD_EGGS = `addCoreIngredientShoppingListItem(ingredientId: ${eggs})`;
const ADD_TEXT = 'addManualStringShoppingListItem(manualString: "Candles for Sam")';
const TICK_ALL = 'checkUncheckShoppingListItems(checked: true, updateAll: true)';

for (const [addition, refusal] of [
  [ADD_MILK, 'The product is already in your shopping list'],
  [ADD_EGGS, 'The ingredient is already in your list'],
  [ADD_TEXT, 'The ingredient is already in your list'],
]) {
  test(`${addition.split('(')[0]}: sent twice, it stands there once; from the bag, it is wanted once more`, async () => {
    assert.equal((await change(addition)).success, true);
    assert.deepEqual(await change(addition, 'success message', sam), {
      success: false,
      message: refusal,
    });
    await change(TICK_ALL);
    assert.equal((await change(addition)).success, true);
    assert.equal((await change(addition)).success, false);
    const { items } = await readList();
    assert.deepEqual(
      items.map(({ completed }) => completed),
      [false, true],
    );
  });
}

test('whoever adds several products gets the items of those that a housemate has added before, too', async () => {
  const butter = idOf('products', 'productName', 'Unsalted Butter');
  assert.ok(butter);
  await change(ADD_MILK, 'success', sam);
  const both = `addProductsToShoppingList(productIds: [${milk}, ${butter}])`;
  const { itemIds } = await change(both, 'itemIds');
  const { items } = await readList();
  assert.deepEqual(itemIds?.toSorted(), items.map(({ id }) => id).toSorted());
  assert.equal(items.length, 2);
});

test('a typed amount is read, unless the number belongs to the name', async () => {
  const typed = [
    ['2 lb ground beef', 'ground beef', 2, 'pound'],
    ['a dozen eggs', 'eggs', 12, undefined],
    ['eggs (2 dozen)', 'eggs', 24, undefined],
    ['onions x3', 'onions', 3, undefined],
    ['2 avocado', 'avocado', 2, undefined],
    ['2x yogurt', 'yogurt', 2, undefined],
    ['yogurt (2)', 'yogurt', 2, undefined],
    ['2 loaves of bread', 'bread', 2, 'loaf'],
    ['12 pack cola', '12 pack cola', null, undefined],
    ['3 bean salad', '3 bean salad', null, undefined],
    ['85% lean ground beef', '85% lean ground beef', null, undefined],
    ['5 lb bag of potatoes', '5 lb bag of potatoes', null, undefined],
    ['7 up', '7 up', null, undefined],
    ['milk 2', 'milk', 2, undefined],
    ['Eggs 12', 'Eggs', 12, undefined],
    ['ground beef 80', 'ground beef 80', null, undefined],
    ['black beans 15', 'black beans 15', null, undefined],
    ['tomatoes 400', 'tomatoes 400', null, undefined],
    ['500 flour', '500 flour', null, undefined],
    ['chicken broth 32', 'chicken broth 32', null, undefined],
    ['paper towels 6', 'paper towels 6', null, undefined],
    ['toothpaste 2', 'toothpaste', 2, undefined],
    ['1% milk 2', '1% milk', 2, undefined],
    ['six pack of beer', 'six pack of beer', null, undefined],
    ['1 pack of bacon', 'bacon', 1, 'package'],
    ['orange juice x12', 'orange juice', 12, undefined],
    ['Diapers 4', 'Diapers 4', null, undefined],
    ['2 (28 oz) cans white beans', 'white beans (28 oz)', 2, 'can'],
    ['3 cheese sticks', '3 cheese sticks', null, undefined],
  ] as const;
  for (const [text, ...expected] of typed) {
    run('DELETE FROM shoppingListItems');
    await change(`addManualStringShoppingListItem(manualString: "${text}")`);
    const { items } = await readList();
    assert.deepEqual(
      items.map(({ title, quantity, unit }) => [title, quantity, unit?.name]),
      [expected],
    );
  }
});

test('whoever types a plain word is offered it, and it means its food', async () => {
  const { data } = await ask<{
    allIngredients: { edges: { node: { id: string; name: string } }[] };
  }>(nora, '{ allIngredients { edges { node { id name } } } }');
  for (const [typed, name, food] of [
    ['pepper', 'pepper', 'black pepper'],
    ['red pepper', 'red peppers', undefined],
    ['mince', 'mince', 'ground beef'],
    ['ice', 'ice', undefined],
    ['cherry', 'cherry', 'cherries'],
    ['meat', 'meat', undefined],
  ]) {
    // The application completes what is typed to the shortest name that begins with it.
    const [completed] = data.allIngredients.edges
      .map(({ node }) => node)
      .filter(node => node.name.startsWith(typed as string))
      .toSorted((one, other) => one.name.length - other.name.length);
    run('DELETE FROM shoppingListItems');
    await change(`addCoreIngredientShoppingListItem(ingredientId: ${completed.id})`);
    const [item] = (await readList()).items;
    const meant = scalar<string>('SELECT name FROM coreIngredients WHERE id = ?', item.group?.id);
    assert.deepEqual([item.title, meant], [name, food]);
  }
});

test('what a thing is bought for doesn’t tell its category', async () => {
  for (const [text, category] of [
    ['celery (for the roasting pan)', 'Produce'],
    ['brush for the pan', 'Cleaning Products'],
  ]) {
    run('DELETE FROM shoppingListItems');
    await change(`addManualStringShoppingListItem(manualString: "${text}")`);
    assert.equal((await readList()).items[0].category?.parent?.name, category);
  }
});

test('only members change the list', async () => {
  const { itemIds } = await change(ADD_MILK, 'itemIds');
  await change(`deleteShoppingListItems(itemIds: [${itemIds}])`, 'success', grace);
  assert.deepEqual(await titles(sam), ['Whole Milk']);
});

test('late changes neither restore deleted items nor remove new ones', async () => {
  const { itemIds: [id] = [] } = await change(ADD_MILK, 'itemIds');
  const remove = `deleteShoppingListItems(itemIds: [${id}])`;
  await change(remove, 'success', sam);
  assert.equal(
    (await change(`updateShoppingListItems(itemIds: [${id}], quantity: 3)`)).success,
    false,
  );
  await change(`checkUncheckShoppingListItems(itemIds: [${id}], checked: true, updateAll: false)`);
  assert.deepEqual(await titles(), []);

  await change(ADD_MILK);
  assert.equal((await change(remove)).success, true);
  assert.deepEqual(await titles(), ['Whole Milk']);
});

const MONTH_S = 30 * 86_400;
const WAITED = `madeSecondsAgo: ${MONTH_S}, deviceUuid: "phone"`;
const CHANGED_SINCE = 'Somebody has since changed this item';

const tickOf = (id: string) =>
  `checkUncheckShoppingListItems(checked: true, updateAll: false, itemIds: [${id}])`;
const editOf = (id: string, values: string) =>
  `updateShoppingListItems(itemIds: [${id}], ${values})`;
const late = (mutation: string) => mutation.replace(/\)$/, `, ${WAITED})`);

test('a tick or removal that waited on a phone leaves out what was asked for since, but not that phone’s own changes', async () => {
  for (const waiting of [tickOf, (id: string) => `deleteShoppingListItems(itemIds: [${id}])`]) {
    run('DELETE FROM shoppingListItems');
    const { itemIds: [id] = [] } = await change(ADD_MILK, 'itemIds');
    // Adding the milk again is answered with "already in your list", but it protects the item from
    // earlier changes.
    await change(ADD_MILK, 'success', sam);
    const ticks = async () => (await readList()).items.map(({ completed }) => completed);
    await change(late(waiting(id)));
    assert.deepEqual(await ticks(), [false]);

    run("UPDATE changeTimes SET changedOn = 'phone'");
    await change(late(waiting(id)));
    assert.notDeepEqual(await ticks(), [false]);
  }
});

test('a late change is only outdated by a later one of the same kind, and hears what stands', async () => {
  const { itemIds: [id] = [] } = await change(ADD_EGGS, 'itemIds');
  run('DELETE FROM changeTimes');
  const ITEMS = 'success message items { title quantity completed }';
  await change(editOf(id, 'title: "Brown eggs", quantity: 6'), 'success', sam);
  assert.deepEqual(await change(late(tickOf(id)), ITEMS), {
    success: true,
    message: null,
    items: [{ title: 'Brown eggs', quantity: 6, completed: true }],
  });
  assert.equal((await change(late(editOf(id, 'unit: "cup"')))).success, true);
  for (const outdated of ['title: "White eggs"', 'quantity: 2']) {
    assert.deepEqual(await change(late(editOf(id, outdated)), ITEMS), {
      success: false,
      message: CHANGED_SINCE,
      items: [{ title: 'Brown eggs', quantity: 6, completed: true }],
    });
  }
  await change(tickOf(id).replace('true', 'false'), 'success', sam);
  assert.equal((await change(late(tickOf(id)))).message, CHANGED_SINCE);
});

test('an amount that two people change at once contains both changes', async () => {
  const { itemIds: [id] = [] } = await change(ADD_MILK, 'itemIds');
  const quantityAfter = async (quantity: number, shown: number) => {
    await change(editOf(id, `quantity: ${quantity}, shownQuantity: ${shown}`));
    return (await readList()).items[0].quantity;
  };
  assert.equal(await quantityAfter(3, 1), 3);
  assert.equal(await quantityAfter(2, 1), 4);
  assert.equal(await quantityAfter(1, 9), 1);
});

test('an item that was ticked after a late request to add it isn’t added again', async () => {
  const recipeId = idOf('recipes', 'title', 'French Onion Soup');
  for (const addition of [ADD_TEXT, `addRecipeToShoppingList(recipeId: ${recipeId})`]) {
    run('DELETE FROM shoppingListItems');
    await change(addition);
    await change(TICK_ALL);
    await change(late(addition));
    const listed = (await readList()).items.filter(item => item.onTheList);
    assert.ok(listed.length > 0 && listed.every(item => item.completed), addition);
  }
});

test('amounts are converted to the weight or volume of their food', async () => {
  const flour = scalar<number>("SELECT id FROM coreIngredients WHERE name = 'flour'");
  const add = `addCoreIngredientShoppingListItem(ingredientId: ${flour})`;
  const { itemIds: [id] = [] } = await change(add, 'itemIds');
  await change(`updateShoppingListItems(itemIds: [${id}], quantity: 2, unit: "cup")`);
  assert.equal((await readList()).items[0].quantityInGramsOrMl, 250);
});

test('if six lemons become six melons, each one weighs more', async () => {
  await change('addManualStringShoppingListItem(manualString: "6 lemons")');
  const [{ id, quantityInGramsOrMl: before }] = (await readList()).items;
  await change(`updateShoppingListItems(itemIds: [${id}], title: "melons")`);
  const [{ quantityInGramsOrMl: after }] = (await readList()).items;
  assert.ok(Number(after) > 5 * Number(before));
});

test('an edit only changes the given fields, and "Null" clears a field', async () => {
  const { itemIds: [id] = [] } = await change(ADD_EGGS, 'itemIds');
  const edit = async (values: string) => {
    await change(`updateShoppingListItems(itemIds: [${id}], ${values})`);
    const [{ title, quantity, unit, category }] = (await readList()).items;
    return [title, quantity, unit?.name, category?.parent?.name];
  };
  const usual = (await readList()).items[0].category?.parent?.name;
  assert.deepEqual(await edit('quantity: 1.5, unit: "cup"'), ['eggs', 1.5, 'cup', usual]);
  assert.deepEqual(await edit('title: "Brown eggs", category: "Produce", quantity: null'), [
    'Brown eggs',
    1.5,
    'cup',
    'Produce',
  ]);
  assert.deepEqual(await edit('unit: "Null", category: "Null", quantity: 0'), [
    'Brown eggs',
    null,
    undefined,
    undefined,
  ]);
});

type Line = { id: number; coreIngredientId: number; grams: number };
const recipe = one<{ id: number; title: string }>(
  `SELECT * FROM recipes WHERE id IN (
     SELECT recipeId FROM recipeIngredients WHERE coreIngredientId = ? AND grams)`,
  eggs,
) as { id: number; title: string };
const eggLine = one<Line>(
  'SELECT * FROM recipeIngredients WHERE recipeId = ? AND coreIngredientId = ?',
  recipe.id,
  eggs,
) as Line;

const addRecipe = (lines: number[], scale = 1) =>
  change(
    `addRecipeToShoppingList(recipeId: ${recipe.id}, recipeIngredientIdsToAdd: [${lines}], scaleFactor: ${scale})`,
  );

test('a recipe adds its chosen ingredients in the right amounts, which are added up with the other items', async () => {
  const { itemIds: [id] = [] } = await change(ADD_EGGS, 'itemIds');
  await change(`updateShoppingListItems(itemIds: [${id}], quantity: 100, unit: "gram")`);
  await addRecipe([eggLine.id], 2);
  await addRecipe([eggLine.id], 2);

  const { items, recipes } = await readList();
  assert.deepEqual(recipes, [
    { onTheListItemsCount: 1, scaleFactor: 2, recipe: { title: recipe.title } },
  ]);
  const onList = items.filter(item => item.onTheList);
  assert.deepEqual(
    onList.map(({ itemType, group }) => [itemType, group]),
    ['RECIPE', 'INGREDIENT'].map(itemType => [
      itemType,
      { id: String(eggs), quantityInGramsOrMl: 2 * eggLine.grams + 100 },
    ]),
  );

  // A deleted line of a recipe can still be found with the recipe, and be added again.
  const [fromRecipe] = onList;
  await change(`deleteShoppingListItems(itemIds: [${fromRecipe.id}])`);
  assert.deepEqual(await titles(), ['eggs']);
  await change(`updateShoppingListItems(itemIds: [${fromRecipe.id}], onTheList: true)`);
  assert.equal((await titles()).length, 2);

  await change(`deleteRecipeFromShoppingList(recipeId: ${recipe.id})`);
  assert.deepEqual(await titles(), ['eggs']);
});

test('adding one line of a recipe again doesn’t change the others or their ticks', async () => {
  await change(`addRecipeToShoppingList(recipeId: ${recipe.id})`);
  const before = (await readList()).items.filter(item => item.onTheList);
  const other = before.find(item => item.group?.id !== String(eggs));
  await change(
    `checkUncheckShoppingListItems(itemIds: [${other?.id}], checked: true, updateAll: false)`,
  );
  await addRecipe([eggLine.id]);
  const { items } = await readList();
  assert.equal(items.filter(item => item.onTheList).length, before.length);
  assert.deepEqual(
    items.filter(item => item.completed).map(({ id }) => id),
    [other?.id],
  );

  // Ticked items stay when the recipe is added again.
  await change(TICK_ALL);
  await addRecipe([eggLine.id]);
  const again = (await readList()).items;
  assert.equal(again.filter(item => item.completed).length, before.length);
  assert.equal(again.filter(item => item.onTheList && !item.completed).length, 1);
});

test('a late removal of a recipe keeps the items that were added since', async () => {
  await addRecipe([eggLine.id]);
  await change(`deleteRecipeFromShoppingList(recipeId: ${recipe.id}, ${WAITED})`);
  assert.equal((await readList()).recipes.length, 1);
  await change(`deleteRecipeFromShoppingList(recipeId: ${recipe.id})`);
  assert.deepEqual(await readList(), { items: [], recipes: [] });
});

test('a recipe leaves the list with the last of its items', async () => {
  await addRecipe([eggLine.id]);
  const { items } = await readList();
  await change(`deleteShoppingListItems(itemIds: [${items.map(({ id }) => id)}])`);
  assert.deepEqual(await readList(), { items: [], recipes: [] });
});

const inPantry = async (name: string) => {
  const { data } = await ask<{ householdPurchases: { totalCount: number } }>(
    nora,
    `{ householdPurchases(searchTerm: "${name}") { totalCount } }`,
  );
  return data.householdPurchases.totalCount;
};
const AN_HOUR = 'madeSecondsAgo: 3600, seenSecondsAgo: 5400, deviceUuid: "phone"';
const BUY = 'createPurchasesFromShoppingList(slItemIds: [], skipTrip: true)';

test('ticked items move into the pantry once, and their recipe leaves the list with them', async () => {
  await addRecipe([eggLine.id]);
  await change(ADD_TEXT);
  await change(TICK_ALL);
  await change(ADD_MILK);
  const eggsBefore = await inPantry('eggs');

  assert.equal((await change(BUY)).success, true);
  assert.deepEqual(await readList().then(({ recipes }) => recipes), []);
  assert.deepEqual(await titles(), ['Whole Milk']);
  assert.equal(await inPantry('Candles for Sam'), 1);
  assert.equal(await inPantry('eggs'), eggsBefore + 1);

  const { data } = await ask<{ invoiceList: { edges: { node: object }[] } }>(
    nora,
    '{ invoiceList(first: 1) { edges { node { importSource itemCount } } } }',
  );
  assert.deepEqual(data.invoiceList.edges[0].node, { importSource: 'SHOPPING_LIST', itemCount: 2 });

  assert.deepEqual(await change(BUY), {
    success: false,
    message: 'The products are already in your pantry',
  });
  assert.equal(await inPantry('eggs'), eggsBefore + 1);
});

test('what was seen ticked moves once, except for what housemates have decided since', async () => {
  const names = ['soap', 'foil', 'string', 'glue', 'tape', 'wax'];
  for (const name of names)
    await change(`addManualStringShoppingListItem(manualString: "${name}")`);
  const { items } = await readList();
  const [soap, foil, string, glue, tape, wax] = names.map(
    name => items.find(({ title }) => title.toLowerCase() === name)?.id,
  );
  const tick = (ids: unknown[], checked: boolean) =>
    `checkUncheckShoppingListItems(itemIds: [${ids}], checked: ${checked}, updateAll: false)`;
  const buy = (ids: unknown[]) =>
    `createPurchasesFromShoppingList(slItemIds: [${ids}], ${AN_HOUR})`;
  // Everything above was two hours ago.
  run("UPDATE changeTimes SET changedAt = strftime('%FT%TZ', changedAt, '-2 hours')");

  // Sam has a connection, Nora hasn't.
  await change(tick([foil, string, wax], true), undefined, sam);
  await change(tick([string], false), undefined, sam);
  // Between the last news on Nora's phone and the end of her trip.
  run(
    "UPDATE changeTimes SET changedAt = strftime('%FT%TZ', 'now', '-80 minutes') WHERE recordId = ?",
    string ?? null,
  );
  await change(`deleteShoppingListItems(itemIds: [${glue}])`, undefined, sam);
  await change(`createPurchasesFromShoppingList(slItemIds: [${tape}])`, undefined, sam);

  const selection =
    'success message bought { itemId purchase { purchaseDate } } items { id completed }';
  const answer = (await change(buy([soap, foil, string, glue, tape]), selection)) as Outcome & {
    bought: { itemId: string; purchase: { purchaseDate: string } }[];
    items: object[];
  };
  assert.match(answer.message ?? '', /still on your list/);
  // With what Sam has made of the tape, because Nora may have changed it in her pantry since.
  assert.deepEqual(
    answer.bought.map(({ itemId }) => itemId).toSorted(),
    [soap, foil, tape].toSorted(),
  );
  assert.ok(Date.parse(answer.bought[0].purchase.purchaseDate) < Date.now() - 3_500_000);
  assert.deepEqual(answer.items, [{ id: string, completed: false }]);
  assert.deepEqual((await titles()).map(title => title.toLowerCase()).toSorted(), [
    'string',
    'wax',
  ]);
  const moved = () =>
    column<string>(
      `SELECT lower(productName) AS name FROM purchases JOIN products ON products.id = productId
       WHERE name IN ? ORDER BY name`,
      names,
    );
  assert.deepEqual(moved(), ['foil', 'soap', 'tape']);

  assert.deepEqual(await change(buy([soap, foil])), {
    success: false,
    message: 'The products are already in your pantry',
  });
  assert.equal(moved().length, 3);
});

test('what a recipe needs again since the trip stays on the list', async () => {
  const other = one<Line>(
    'SELECT * FROM recipeIngredients WHERE recipeId = ? AND id <> ?',
    recipe.id,
    eggLine.id,
  ) as Line;
  await addRecipe([eggLine.id, other.id]);
  const { id } = (await readList()).items.find(({ onTheList }) => onTheList) as Item;
  run("UPDATE changeTimes SET changedAt = strftime('%FT%TZ', changedAt, '-2 hours')");
  await change(`completeShoppingTrip(confirmed: true, slItemIds: [${id}])`, undefined, sam);
  await change(`updateShoppingListItems(itemIds: [${id}], onTheList: true)`, undefined, sam);
  await change(TICK_ALL, undefined, sam);
  const late = await change(
    `completeShoppingTrip(confirmed: true, slItemIds: [${id}], ${AN_HOUR})`,
  );
  assert.match(late.message ?? '', /still on your list/);
  assert.equal((await titles()).length, 2);
});

test('the pantry gets as many as were bought, counted as shops sell them', async () => {
  for (const [texts, count] of [
    [['3 cans black beans'], 3],
    [['6 lemons'], 6],
    [['1/2 onion', '1/4 onion'], 1],
    [['2 bunches parsley'], 2],
    [['Eggs 12'], 1],
    [['2 lb potatoes'], 1],
  ] as const) {
    for (const text of texts)
      await change(`addManualStringShoppingListItem(manualString: "${text}")`);
    await change(TICK_ALL);
    await change(BUY);
    const bought = one<{ availableQuantity: number }>('SELECT * FROM purchases ORDER BY id DESC');
    assert.equal(bought?.availableQuantity, count, texts.join());
  }
});

test('frozen corn and canned pineapple keep as such, also if a recipe wanted them', async () => {
  const recipeId = addRow('recipes', { title: 'Corn Soup', servings: 2, published: true });
  const corn = scalar<number>("SELECT id FROM coreIngredients WHERE name = 'corn'");
  addRow('recipeIngredients', {
    recipeId,
    position: 0,
    coreIngredientId: corn,
    baseIngredient: 'corn',
    rawIngredientString: '1 bag frozen corn',
  });
  await change(`addRecipeToShoppingList(recipeId: ${recipeId}, scaleFactor: 1)`);
  await change('addManualStringShoppingListItem(manualString: "1 can pineapple")');
  await change(TICK_ALL);
  await change(BUY);
  const bought = all<{ productName: string; frozen: number; days: number }>(
    `SELECT productName, frozen, julianday(expirationDate) - julianday('now') AS days
     FROM purchases JOIN products ON products.id = productId ORDER BY purchases.id DESC LIMIT 2`,
  );
  assert.deepEqual(
    bought.map(({ productName, frozen, days }) => [productName, frozen, days > 90]).toSorted(),
    [
      ['Canned Pineapple', 0, true],
      ['Frozen Corn', 1, true],
    ],
  );
});

test('items on the list are no longer recommended, even to devices that have asked earlier', async () => {
  const read = async () => {
    const { data, extensions } = await ask<{
      recommendedShoppingListIngredients: { edges: { node: { id: string } }[] };
    }>(nora, '{ recommendedShoppingListIngredients { edges { node { id } } } }');
    const { edges } = data.recommendedShoppingListIngredients;
    return { areas: extensions.age.areas, ids: edges.map(({ node }) => node.id) };
  };
  const { areas, ids } = await read();
  assert.deepEqual(areas.toSorted(), ['list', 'pantry']);
  await change(`addCoreIngredientShoppingListItem(ingredientId: ${ids[0]})`);
  assert.ok(!(await read()).ids.includes(ids[0]));
});

test('the household is asked once whether its shopping trip is over', async () => {
  const isAsked = async () =>
    (await ask<{ shouldTriggerTripCompleted: boolean }>(nora, '{ shouldTriggerTripCompleted }'))
      .data.shouldTriggerTripCompleted;
  const anHourPasses = () =>
    run("UPDATE shoppingListItems SET tickedAt = strftime('%FT%TZ', tickedAt, '-61 minutes')");

  await change(ADD_MILK);
  await change(TICK_ALL);
  assert.equal(await isAsked(), false);
  anHourPasses();
  assert.equal(await isAsked(), true);
  await change('completeShoppingTrip(confirmed: false)');
  assert.equal(await isAsked(), false);
  assert.deepEqual(await titles(), ['Whole Milk']);
  const [milk] = (await readList()).items;
  await change(ADD_EGGS);
  await change(TICK_ALL);
  await change(`completeShoppingTrip(confirmed: true, slItemIds: [${milk.id}])`);
  assert.equal((await titles()).length, 1);
  await change('completeShoppingTrip(confirmed: true)');
  assert.deepEqual(await titles(), []);
});

test('all members’ devices learn of every change of the list', async () => {
  const { heard, socket } = await device(sam);
  const hears = async () => {
    heard.length = 0;
    await once(socket, 'message');
    return heard.some(({ payload_type }) => payload_type === 'shopping_list');
  };

  await change(ADD_MILK);
  const [{ id }] = (await readList()).items;
  for (const field of [
    ADD_EGGS,
    ADD_TEXT,
    `addRecipeToShoppingList(recipeId: ${recipe.id})`,
    TICK_ALL,
    `checkUncheckShoppingListItems(itemIds: [${id}], checked: false, updateAll: false)`,
    `updateShoppingListItems(itemIds: [${id}], quantity: 2)`,
    `updateShoppingListItems(itemIds: [${id}], onTheList: false)`,
    `deleteRecipeFromShoppingList(recipeId: ${recipe.id})`,
    `deleteShoppingListItems(itemIds: [${id}])`,
    BUY,
  ]) {
    const [isHeard] = await Promise.all([hears(), change(field)]);
    assert.ok(isHeard, field);
  }
  socket.close();
});

test('the last member to leave a household takes its shopping list along', async () => {
  const guest = userByEmail('grace@larderix.example') as User;
  await change(ADD_MILK);
  await change(ADD_MILK, 'success', grace);
  await change(ADD_TEXT, 'success', grace);
  const noras = userByEmail('nora@larderix.example') as User;
  moveMember(guest, noras.householdId, 'taken along');
  assert.deepEqual((await titles()).toSorted(), ['Candles for Sam', 'Whole Milk']);
  giveNewHousehold({ ...guest, householdId: noras.householdId }, 'left behind');
  assert.equal((await titles()).length, 2);
});
