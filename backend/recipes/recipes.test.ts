import assert from 'node:assert/strict';
import { existsSync } from 'node:fs';
import { test } from 'node:test';
import { createUser, deleteUser } from '../accounts/accounts.ts';
import { createHousehold, giveNewHousehold } from '../accounts/households.ts';
import { sessionToken } from '../accounts/tokens.ts';
import { one, run } from '../core/database/database.ts';
import { ask, signIn } from '../core/testing/testing.ts';

run('DELETE FROM recipeCollections');
const nora = await signIn('Nora');
const sam = await signIn('Sam');
const grace = await signIn('Grace');

type Connection<Node> = { edges: { node: Node }[] };
const nodes = <Node>(list: Connection<Node>) => list.edges.map(({ node }) => node);

type Outcome = { success: boolean; message: string | null; recipe?: { id: string } };
async function change(token: string, mutation: string) {
  const { data, errors } = await ask<Record<string, Outcome>>(token, `mutation { ${mutation} }`);
  assert.equal(errors, undefined);
  return Object.values(data)[0];
}

type Found = Connection<{ id: string; title: string }> & {
  totalCount: number;
  pageInfo: { endCursor: string; hasNextPage: boolean };
};
async function search(filters: string, token = nora) {
  const { data } = await ask<{ userRecipes: Found }>(
    token,
    `{ userRecipes(${filters}) {
      totalCount edges { node { id title } } pageInfo { endCursor hasNextPage }
    } }`,
  );
  return data.userRecipes;
}
const titles = async (filters: string, token = nora) =>
  nodes(await search(filters, token)).map(({ title }) => title);

const recipeTitled = async (title: string, token = nora) => {
  const found = nodes(await search(`searchTerm: "${title}"`, token))[0];
  assert.equal(found.title, title);
  return found.id;
};

test('each filter leaves out the recipes that don’t fit it', async () => {
  const cases: [filters: string, kept: string, leftOut: string][] = [
    ['searchTerm: "tikka mas"', 'Chicken Tikka Masala', 'Chana Masala'],
    ['searchTerm: "curries shrimps"', 'Thai Red Curry with Shrimp', 'Chana Masala'],
    ['maxTime: 16', 'Avocado Toast with Seven-Minute Eggs', 'Spaghetti al Pomodoro'],
    ['minTime: 0, maxTime: 90', 'Lasagna for a Crowd', ''],
    ['maxTime: 121', 'Chicken Tikka Masala', 'Lasagna for a Crowd'],
    ['maxIngredients: 5, minIngredients: 1', 'Mango Lassi', 'Guacamole'],
    ['minPrice: 5, maxPrice: 20', 'Garlic Butter Steak with Asparagus', 'Guacamole'],
    [
      'courseFilters: ["Soups"], dietFilters: ["Vegan", "Whole 30"]',
      'Roasted Tomato Soup with Basil',
      'Andalusian Gazpacho',
    ],
    ['allergyFilters: ["Peanuts"]', 'Bibimbap', 'Pad Thai with Crispy Tofu'],
    ['ingredientFilters: ["garlic", "rice"]', 'Bibimbap', 'Silky Hummus'],
    ['ingredientFilters: ["beef"]', 'Smash Burgers', 'French Onion Soup'],
    ['ingredientFilters: ["tomatoes"]', 'Spaghetti al Pomodoro', 'Silky Hummus'],
    ['dislikedIngredientsFilters: ["cilantro"]', 'Silky Hummus', 'Guacamole'],
    ['createdImportedFilter: true', '', 'Guacamole'],
  ];
  for (const [filters, kept, leftOut] of cases) {
    const found = await titles(`first: 100, ${filters}`);
    assert.ok(!kept || found.includes(kept), `${filters} loses ${kept}`);
    assert.ok(!found.includes(leftOut), `${filters} keeps ${leftOut}`);
  }
});

test('the pages of a search are complete in every order', async () => {
  for (const order of ['null', '"Newest"', '"Top Rated"', '"Most Popular"']) {
    const ids: string[] = [];
    for (let after = '', more = true; more; ) {
      const page = await search(`first: 20, sortBy: ${order}, after: "${after}"`);
      ids.push(...nodes(page).map(({ id }) => id));
      ({ endCursor: after, hasNextPage: more } = page.pageInfo);
    }
    assert.equal(ids.length, new Set(ids).size);
    assert.equal(ids.length, (await search('first: 1')).totalCount);
  }
});

test('"Cook now" finds recipes that the pantry covers, with substitutes only if the household accepts them', async () => {
  const spaghetti = 'Spaghetti al Pomodoro';
  assert.ok((await titles('cookNowFilter: true')).includes(spaghetti));
  const { data } = await ask<{ householdPurchases: Connection<{ id: string }> }>(
    nora,
    '{ householdPurchases(searchTerm: "spaghetti") { edges { node { id } } } }',
  );
  const bought = nodes(data.householdPurchases).map(({ id }) => id);
  const setStatus = (status: string) =>
    ask(
      nora,
      `mutation { updatePurchase(purchaseList: [${bought}], status: "${status}") { message } }`,
    );
  await setStatus('Consumed');
  assert.ok(!(await titles('cookNowFilter: true')).includes(spaghetti));
  await setStatus('In Stock');
  assert.ok((await titles('cookNowFilter: true')).includes(spaghetti));
});

test('collections keep their order, and the default one can’t be renamed', async () => {
  const list = async (token: string) => {
    const { data } = await ask<{
      householdRecipeCollections: Connection<{
        id: string;
        name: string;
        position: number | null;
        recipeCount: number;
      }>;
    }>(token, '{ householdRecipeCollections { edges { node { id name position recipeCount } } } }');
    return nodes(data.householdRecipeCollections);
  };
  for (const name of ['Soups', 'Sundays']) {
    await change(nora, `addRecipeCollection(name: "${name}", position: 0) { success message }`);
  }
  const [sundays, soups, imported] = await list(sam);
  assert.deepEqual([sundays.name, soups.name, imported.name], ['Sundays', 'Soups', 'Imported']);
  // Sam has been offline, and made the same one.
  const soupsAgain = (when: string) =>
    change(
      sam,
      `addRecipeCollection(name: "soups", ${when}) { success message recipeCollection { id } }`,
    ) as Promise<Outcome & { recipeCollection?: { id: string } }>;
  assert.equal((await soupsAgain('seenSecondsAgo: 60')).recipeCollection?.id, soups.id);
  assert.equal((await soupsAgain('seenSecondsAgo: 0')).success, false);
  // An earlier version of the application
  const fromPhone = await soupsAgain('madeSecondsAgo: 60, deviceUuid: "phone"');
  assert.equal(fromPhone.recipeCollection?.id, soups.id);

  const recipe = await recipeTitled('French Onion Soup');
  const into = (token: string) =>
    change(
      token,
      `addToRecipeCollection(recipeId: ${recipe}, collectionId: ${soups.id}) { success message }`,
    );
  assert.ok((await into(sam)).success);
  assert.ok((await into(sam)).success);
  assert.equal((await into(grace)).success, false);
  assert.deepEqual(await titles(`recipeCollectionId: ${soups.id}, favoritesFilter: true`), [
    'French Onion Soup',
  ]);
  assert.deepEqual(await titles(`recipeCollectionId: ${soups.id}`, grace), []);

  await change(
    sam,
    `editRecipeCollection(collectionId: ${sundays.id}, isActive: false) { success message }`,
  );
  await change(
    sam,
    `editRecipeCollection(collectionId: ${imported.id}, name: "Ours", position: 0) { success message }`,
  );
  const collections = await list(nora);
  assert.deepEqual(
    [...collections.slice(0, 2), ...collections.slice(-1)].map(
      ({ name, position, recipeCount }) => [name, position, recipeCount],
    ),
    [
      ['Imported', 0, 0],
      ['Soups', 1, 1],
      ['Sundays', null, 0],
    ],
  );
  const refusal = await change(
    nora,
    `deleteRecipeCollection(collectionId: ${imported.id}) { success message }`,
  );
  assert.equal(refusal.success, false);

  // Sam has put a recipe into it since, which Nora couldn't know without a connection.
  const removeSoups = (secondsAgo: number) =>
    change(
      nora,
      `deleteRecipeCollection(collectionId: ${soups.id}, madeSecondsAgo: ${secondsAgo}) { success message }`,
    );
  assert.equal((await removeSoups(60)).success, false);
  assert.equal((await removeSoups(0)).success, true);
});

test('a user who may have cooked a recipe is asked about it once', async () => {
  const recipeId = await recipeTitled('Guacamole');
  const cooked = async () => {
    const { data } = await ask<{
      userCookedRecipes: Connection<{ confirmed: boolean; prompted: boolean }>;
    }>(
      nora,
      `{ userCookedRecipes(recipeId: ${recipeId}, timeSpent: 150) { edges { node { confirmed prompted } } } }`,
    );
    return nodes(data.userCookedRecipes);
  };
  const report = (values: string) =>
    ask(
      nora,
      `mutation { cookedRecipeMutation(recipeId: ${recipeId}, ${values}) { cookedRecipe { id } } }`,
    );

  // The user switched from the directions to the ingredients and back.
  await report('confirmed: false, prompted: false, timeSpent: 100');
  assert.deepEqual(await cooked(), []);
  await report('confirmed: false, prompted: false, timeSpent: 70');
  assert.deepEqual(await cooked(), [{ confirmed: false, prompted: false }]);
  await report('confirmed: true, prompted: true');
  assert.deepEqual(await cooked(), [{ confirmed: true, prompted: true }]);
  // The directions are still open when the user answers.
  await report('confirmed: false, prompted: false, timeSpent: 600');
  assert.deepEqual(await cooked(), [{ confirmed: true, prompted: true }]);

  // A phone that had no connection tells of a meal two days ago.
  for (const timeSpent of [100, 70]) {
    await report(
      `confirmed: false, prompted: false, timeSpent: ${timeSpent}, madeSecondsAgo: 172800`,
    );
  }
  assert.deepEqual(await cooked(), [
    { confirmed: true, prompted: true },
    { confirmed: false, prompted: false },
  ]);
});

type Written = {
  published: boolean;
  publishedBy: { firstName: string };
  copiedFrom: { title: string } | null;
  ingredientCount: number;
  coreIngredientIdList: string[];
  getCalories: number | null;
  unfilteredRecipeingredientSet: Connection<{
    id: string;
    section: string | null;
    rawIngredientString: string;
    coreIngredient: { name: string } | null;
  }>;
  recipedirectionSet: Connection<{
    rawDirectionString: string;
    ingredients: Connection<{ id: string }>;
  }>;
};
const read = async (token: string, id: string) => {
  const { data } = await ask<{ recipe: Written | null }>(
    token,
    `{ recipe(id: ${id}) {
      published publishedBy { firstName } copiedFrom { title } ingredientCount coreIngredientIdList getCalories
      unfilteredRecipeingredientSet { edges { node {
        id section rawIngredientString coreIngredient { name }
      } } }
      recipedirectionSet { edges { node { rawDirectionString ingredients { edges { node { id } } } } } }
    } }`,
  );
  return data.recipe;
};

test('a household’s draft can be read and copied by others after it is published', async () => {
  const { recipe } = await change(
    nora,
    'createRecipe(title: "Toast") { success message recipe { id } }',
  );
  const id = recipe?.id as string;
  const write = (token: string, kind: string, list: string, text: string) =>
    change(
      token,
      `bulkCreateOrUpdate${kind}(recipeId: ${id}, ${list}: ${JSON.stringify(text)}) { success message }`,
    );
  // The application sends the recipe's title above the list.
  await write(
    nora,
    'RecipeIngredient',
    'rawIngredientListString',
    'Toast\n\n# The bread\n2 slices bread\n\n#On top\n1 tbsp butter, soft\n1 pinch magic',
  );
  await write(
    nora,
    'RecipeDirection',
    'rawDirectionListString',
    'Toast\n\n1. Toast the bread.\n\n2. Spread the butter.',
  );

  const toast = (await read(sam, id)) as Written;
  const lines = nodes(toast.unfilteredRecipeingredientSet);
  assert.deepEqual(
    lines.map(line => [line.section, line.rawIngredientString, line.coreIngredient?.name]),
    [
      ['The bread', '2 slices bread', 'bread'],
      ['On top', '1 tbsp butter, soft', 'butter'],
      ['On top', '1 pinch magic', undefined],
    ],
  );
  assert.deepEqual(
    nodes(toast.recipedirectionSet).map(step => [
      step.rawDirectionString,
      nodes(step.ingredients).map(line => line.id),
    ]),
    [
      ['Toast the bread.', [lines[0].id]],
      ['Spread the butter.', [lines[1].id]],
    ],
  );

  assert.equal(await read(grace, id), null);
  await write(
    sam,
    'RecipeIngredient',
    'rawIngredientListString',
    'Toast\n\n2 slices bread\n1 tbsp soft butter\n1 cup water',
  );
  await change(
    sam,
    `editRecipe(recipeId: ${id}, servings: 1, published: true) { success message }`,
  );
  const published = (await read(grace, id)) as Written;
  assert.deepEqual([published.ingredientCount, published.getCalories], [2, 312]);
  // Water comes from the tap, so it doesn't count as an ingredient.
  assert.equal(published.coreIngredientIdList.length, 2);
  // The steps stay connected to the unchanged line, and to the one that was written again.
  const [toasting, spreading] = nodes(published.recipedirectionSet);
  assert.deepEqual(nodes(toasting.ingredients), [{ id: lines[0].id }]);
  assert.equal(nodes(spreading.ingredients).length, 1);

  for (const forbidden of [
    `editRecipe(recipeId: ${id}, title: "Mine") { success message }`,
    `deleteRecipe(recipeId: ${id}) { success message }`,
    `deleteRecipeIngredient(recipeId: ${id}, recipeIngredientId: ${lines[0].id}) { success message }`,
  ]) {
    assert.equal((await change(grace, forbidden)).success, false);
  }
  const copy = await change(grace, `copyRecipe(recipeId: ${id}) { success message recipe { id } }`);
  assert.ok((await change(nora, `deleteRecipe(recipeId: ${id}) { success message }`)).success);
  const isCollected = one('SELECT 1 FROM collectedRecipes WHERE recipeId = ?', copy.recipe?.id);
  assert.ok(isCollected, 'found again if the editing is interrupted');
  const kept = (await read(grace, copy.recipe?.id as string)) as Written;
  assert.deepEqual(
    [kept.published, kept.publishedBy.firstName, kept.ingredientCount, kept.copiedFrom],
    [false, 'Grace', 2, null],
  );
  assert.equal(nodes(nodes(kept.recipedirectionSet)[1].ingredients).length, 1);
});

test('a recipe has no price if that of its main ingredient is unknown', async () => {
  const created = await change(
    nora,
    'createRecipe(title: "Goose") { success message recipe { id } }',
  );
  const id = created.recipe?.id ?? '';
  await change(nora, `editRecipe(recipeId: ${id}, servings: 4) { success message }`);
  const priceOf = async (list: string) => {
    const { data } = await ask<{ written: { recipe: { averagePricePerServing: number | null } } }>(
      nora,
      `mutation { written: bulkCreateOrUpdateRecipeIngredient(
        recipeId: ${id}, rawIngredientListString: "${list}"
      ) { recipe { averagePricePerServing } } }`,
    );
    return data.written.recipe.averagePricePerServing;
  };
  assert.equal(await priceOf('1 goose\\n2 onions'), null);
  assert.ok(Number(await priceOf('2 onions\\nsalt')) > 0);
});

test('a duration of almost two hours is rounded to two hours', async () => {
  const { recipe } = await change(
    nora,
    'createRecipe(title: "Stock") { success message recipe { id } }',
  );
  const id = recipe?.id;
  await change(nora, `editRecipe(recipeId: ${id}, cookTimeSeconds: 7190) { success message }`);
  const { data } = await ask(nora, `{ recipe(id: ${id}) { timeString } }`);
  assert.deepEqual(data, { recipe: { timeString: '2 hr' } });
});

test('the last member to leave takes the collections along, and recipes of a deleted user pass to another member', async () => {
  const couple = createHousehold('Couple');
  const [ada, ben] = ['Ada', 'Ben'].map(firstName =>
    createUser({ householdId: couple, firstName }),
  );
  const token = await sessionToken(ben);
  const kept = await recipeTitled('Guacamole');
  const { recipeCollection } = (await change(
    token,
    'addRecipeCollection(name: "Dips") { success message recipeCollection { id } }',
  )) as Outcome & { recipeCollection: { id: string } };
  await change(
    token,
    `addToRecipeCollection(recipeId: ${kept}, collectionId: ${recipeCollection.id}) { success message }`,
  );
  const { recipe } = await change(
    await sessionToken(ada),
    'createRecipe(title: "Tea") { success message recipe { id } }',
  );

  deleteUser(ada);
  assert.equal((await read(token, recipe?.id as string))?.publishedBy.firstName, 'Ben');
  giveNewHousehold(ben, 'taken along');
  // The order isn't tested, because it depends on the ids.
  const owned = await titles('recipeCollections: true', token);
  assert.deepEqual(owned.sort(), ['Guacamole', 'Tea']);
});

test('a recipe without a picture has a placeholder', async () => {
  const { data } = await ask<{
    createRecipe: { recipe: { imageFile: string; smallImageFile: string } };
  }>(nora, 'mutation { createRecipe(title: "Broth") { recipe { imageFile smallImageFile } } }');
  const { imageFile, smallImageFile } = data.createRecipe.recipe;
  assert.equal(imageFile, smallImageFile);
  // The application recognises placeholders by this word.
  assert.match(imageFile, /placeholder/);
  assert.ok(existsSync(new URL(`../static/${imageFile}`, import.meta.url)));
});
