import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ask, change, signIn } from '../core/testing/testing.ts';

const nora = await signIn('Nora');

type Found<Title extends string> = {
  found: { edges: { node: Record<Title, string> }[] };
};

async function recipes(searchTerm: string) {
  const { data } = await ask<Found<'title'>>(
    nora,
    `query ($searchTerm: String) {
      found: userRecipes(searchTerm: $searchTerm) { edges { node { title } } }
    }`,
    { searchTerm },
  );
  return data.found.edges.map(({ node }) => node.title);
}

async function products(searchTerm: string) {
  const { data, errors } = await ask<Found<'productName'>>(
    nora,
    `query ($searchTerm: String) {
      found: allProducts(searchTerm: $searchTerm) { edges { node { productName } } }
    }`,
    { searchTerm },
  );
  if (!data) throw new Error(JSON.stringify(errors));
  return data.found.edges.map(({ node }) => node.productName);
}

test('recipes with the food itself come before those that another name of a food lets in', async () => {
  // Some butter is called maple butter or sweet cream butter.
  for (const [searched, first, other] of [
    ['maple', 'French Toast with Strawberries', 'Brown Butter Chocolate Chip Cookies'],
    ['cream', 'Potato and Leek Soup', 'Brown Butter Chocolate Chip Cookies'],
  ]) {
    const found = await recipes(searched);
    assert.ok(
      found.includes(first) && !found.slice(0, found.indexOf(first)).includes(other),
      `${found}`,
    );
  }
});

test('recipes are found by other words for the same thing', async () => {
  for (const [searched, one] of [
    ['pasta', 'Pomodoro'],
    ['seafood', 'Paella'],
    ['dinner', 'Lasagna'],
    ['cheese', 'Lasagna'],
    ['scallions', 'Tabbouleh'],
    ['easy recipes with salmon', 'Salmon'],
    ['What can I make with spagetti', 'Pomodoro'],
    ['the', 'for the Whole Family'],
    ['grek salad', 'Village Greek Salad'],
    ['desert', 'Galette'],
    ['mac & cheese 🧀', 'Mac and Cheese'],
    ["mac 'n' cheese", 'Mac and Cheese'],
    ['butter milk pan cakes', 'Buttermilk Pancakes'],
  ]) {
    const found = await recipes(searched);
    assert.ok(
      found.some(title => title.includes(one)),
      `${searched}: ${found}`,
    );
  }
  const withNuts = await recipes('nuts');
  assert.ok(
    withNuts.length > 0 && !withNuts.some(title => title.includes('Lasagna')),
    `${withNuts}`,
  );
  // Vegetarian recipes aren't found as "meatless", nor all with apples as "dessert apples".
  for (const [searched, other] of [
    ['meat', 'Apple Galette'],
    ['dessert', 'Pulled Pork'],
    ['drink', 'French Toast'],
    ['roast', 'Pomodoro'],
  ]) {
    const found = await recipes(searched);
    assert.ok(found.length > 0 && !found.some(title => title.includes(other)), `${found}`);
  }
  assert.ok((await recipes('meatless')).length > 0);
  const withPeas = await recipes('peas');
  assert.ok(!withPeas.some(title => title.includes('Peach')), `${withPeas}`);
  assert.deepEqual(await recipes('cherry pie'), []);
  assert.deepEqual(await recipes('🧀'), []);
  assert.deepEqual(await recipes('no constructor'), []);
});

test('words of preparation find the food that they are about', async () => {
  for (const [searched, one, other] of [
    ['minced beef', 'Bolognese', 'Bourguignon'],
    ['grated cheese', 'Lasagna', 'Guacamole'],
    ['chopped tomatoes', 'Shakshuka', 'Galette'],
    ['boiled eggs', 'Deviled Eggs', 'Guacamole'],
    ['pulled pork', 'Pulled Pork', 'Tenderloin'],
    ['smashed avocado', 'Guacamole', 'Galette'],
    ['frozen peas', 'Fried Rice', 'Galette'],
  ]) {
    const titles = (await recipes(searched)).join();
    assert.ok(titles.includes(one) && !titles.includes(other), `${searched}: ${titles}`);
  }
});

test('a search for recipes without something finds none with it', async () => {
  for (const [searched, found, other] of [
    ['no meat', 'Apple Galette', 'Turkey'],
    ['pancakes without nuts or fish', 'Pancakes', 'Lasagna'],
    ['gluten-free dessert', 'Flourless', 'Tiramisu'],
    ['gluten, peanut free dessert', 'Flourless', 'Tiramisu'],
    ['pasta without mushrooms', 'Pomodoro', 'Ramen'],
    ['quick and easy', 'Ten-Minute', 'Bourguignon'],
    ['keto', 'Deviled Eggs', 'Mango Lassi'],
    ['15 minute breakfast', 'Yogurt', 'Granola'],
    ['breakfast under 300 calories', 'Egg Muffins', 'Burrito'],
  ]) {
    const titles = (await recipes(searched)).join();
    assert.ok(titles.includes(found) && !titles.includes(other), `${searched}: ${titles}`);
  }
});

test('a recipe is found by its title, also when that sounds like a filter', async () => {
  await ask(nora, 'mutation { createRecipe(title: "Quick Stew, No Beans") { recipe { id } } }');
  const { data } = await ask<{ userRecipes: { totalCount: number } }>(
    nora,
    '{ userRecipes(searchTerm: "quick stew no beans", createdImportedFilter: true) { totalCount } }',
  );
  assert.equal(data.userRecipes.totalCount, 1);
});

test('recipes that somebody has to finish come before hundreds of others, the newest first', async () => {
  const create = async (title: string) => {
    const { recipe } = await change<{ recipe: { id: string } }>(
      nora,
      `createRecipe(title: "${title}") { recipe { id } }`,
    );
    return recipe.id;
  };
  const omelet = await create('Omelet');
  await change(
    nora,
    `bulkCreateOrUpdateRecipeIngredient(recipeId: ${omelet}, rawIngredientListString: "3 eggs") { success }`,
  );
  await change(nora, `editRecipe(recipeId: ${omelet}, published: true) { success }`);
  await create('Half a stew');
  await create('Half a soup');
  const { data } = await ask<Found<'title'>>(
    nora,
    '{ found: userRecipes(createdImportedFilter: true) { edges { node { title } } } }',
  );
  const titles = data.found.edges.map(({ node }) => node.title);
  assert.deepEqual(
    [...titles.slice(0, 2), titles.at(-1)],
    ['Half a soup', 'Half a stew', 'Omelet'],
  );
});

test('a pasted text with dozens of filters is searched, too', async () => {
  assert.deepEqual(await recipes('Stir for 1 min. '.repeat(60)), []);
});

test('products are found by the kind of their food, and whole words come first', async () => {
  assert.ok((await products('pasta')).some(name => name.includes('Spaghetti')));
  assert.match((await products('ham'))[0], /\bham\b/i);
  assert.ok(!(await products('eggs')).some(name => /eggplant/i.test(name)));
});

test('lists that begin with what the pantry contains follow the pantry', async () => {
  for (const [search, follows] of [
    ['first: 1', true],
    ['searchTerm: "pasta"', true],
    ['sortBy: "Newest"', false],
    ['sortBy: "Newest", cookNowFilter: true', true],
  ] as const) {
    const { extensions } = await ask(nora, `{ userRecipes(${search}) { totalCount } }`);
    assert.equal(extensions.age.areas.includes('pantry'), follows, search);
  }
});
