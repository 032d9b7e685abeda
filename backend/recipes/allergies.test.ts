import assert from 'node:assert/strict';
import { test } from 'node:test';
import { addRow, column, one, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { ask, change, signIn } from '../core/testing/testing.ts';
import { addPurchases } from '../pantry/purchases.ts';
import { collect, collectImport, collections } from './collections.ts';
import { recipeChanged } from './recipeFacts.ts';
import { replaceLines } from './recipeText.ts';

const nora = await signIn('Nora');
const { id, householdId } = one<{ id: number; householdId: number }>(
  "SELECT * FROM users WHERE email LIKE 'nora%'",
) as { id: number; householdId: number };

const chooseAllergies = (...names: string[]) =>
  ask(
    nora,
    `mutation ($names: [String]) {
       questionAnswerMutation(questionText: "Any?", questionKey: "ALLERGENS", answerList: $names) { success } }`,
    { names },
  );

type Food = { id: string; name: string };
type List = { edges: { node: { title: string } }[] };

async function titles(query: string) {
  const { data, errors } = await ask<{ list: List }>(nora, `{ list: ${query} }`);
  assert.equal(errors, undefined);
  return data.list.edges.map(({ node }) => node.title);
}

const containing = (allergen: string) =>
  column<string>(
    "SELECT title FROM recipes JOIN recipeTags ON recipeId = id WHERE kind = 'ALLERGEN' AND name = ?",
    allergen,
  );

test('lists of recipes leave out those with the user’s allergens', async () => {
  const NODES = '{ edges { node { title } } }';
  const { data } = await ask<{ filteredRecipeSet: { edges: { node: { id: string } }[] } }>(
    nora,
    '{ filteredRecipeSet(first: 3, coreIngredientName: "butter") { edges { node { id } } } }',
  );
  const lists = [
    `userRecipes(first: 100, searchTerm: "") ${NODES}`,
    `userRecipes(first: 100, searchTerm: "", relatedRecipeId: 1) ${NODES}`,
    `userRecipes(first: 100, searchTerm: "", recipeCollections: true) ${NODES}`,
    `recipesForFilteredRecipeSet(first: 100, setType: "cooked") ${NODES}`,
    ...data.filteredRecipeSet.edges.map(
      ({ node }) => `recipesForFilteredRecipeSet(first: 100, filteredSetId: ${node.id}) ${NODES}`,
    ),
  ];
  const withMilk = new Set(containing('Milk'));
  for (const list of lists) {
    await chooseAllergies();
    assert.ok(
      (await titles(list)).some(title => withMilk.has(title)),
      `${list} tests nothing`,
    );
    await chooseAllergies('Milk');
    assert.deepEqual(
      (await titles(list)).filter(title => withMilk.has(title)),
      [],
    );
  }
  await chooseAllergies();
});

test('an unknown line hides a recipe from everybody but the household that wrote it', async () => {
  const { data } = await ask<{ createRecipe: { recipe: { id: string } } }>(
    nora,
    'mutation { createRecipe(title: "Riddle") { recipe { id } } }',
  );
  const { id: riddle } = data.createRecipe.recipe;
  run('UPDATE recipes SET published = 1 WHERE id = ?', riddle);
  const isFound = async (filter: string) => {
    const found = await titles(
      `userRecipes(first: 9, searchTerm: "riddle", ${filter}) { edges { node { title } } }`,
    );
    return found.includes('Riddle');
  };
  const cases: [ingredients: string, filter: string, byWriter: boolean, byOthers: boolean][] = [
    // Nobody else knows what is in it.
    ['', 'allergyFilters: ["Fish"]', true, false],
    ['2 carrots\n1 cup moonshadow crumble', 'allergyFilters: []', true, true],
    ['2 carrots\n1 cup moonshadow crumble', 'allergyFilters: ["Fish"]', true, false],
    ['2 carrots\n1 cup moonshadow crumble', 'dietFilters: ["Vegan"]', true, false],
    // What is known counts for everybody.
    ['1 cod fillet\n1 cup moonshadow crumble', 'allergyFilters: ["Fish"]', false, false],
    ['1 cup moonshadow cod crumble', 'allergyFilters: ["Fish"]', false, false],
    ['1 cod fillet\n1 cup moonshadow crumble', 'dietFilters: ["Vegan"]', false, false],
    ['2 carrots and 1 celery stalk', 'dislikedIngredientsFilters: ["celery"]', false, false],
    ['2 carrots or 1 celery stalk', 'dislikedIngredientsFilters: ["celery"]', true, true],
    ['2 cloves garlic', 'dislikedIngredientsFilters: ["cloves"]', true, true],
  ];
  for (const [ingredients, filter, byWriter, byOthers] of cases) {
    if (ingredients) {
      await ask(
        nora,
        `mutation ($text: String!) { bulkCreateOrUpdateRecipeIngredient(
           recipeId: ${riddle}, rawIngredientListString: $text) { success } }`,
        { text: ingredients },
      );
    }
    assert.equal(await isFound(filter), byWriter, `${ingredients}: ${filter}`);
    // As if it came with the application
    run('UPDATE recipes SET publishedById = NULL WHERE id = ?', riddle);
    assert.equal(await isFound(filter), byOthers, `by others, ${ingredients}: ${filter}`);
    run`UPDATE recipes SET publishedById = ${id} WHERE id = ${riddle}`;
  }
  run('DELETE FROM recipes WHERE id = ?', riddle);
});

test('a household knows what is in the lines that it typed, not in those that it imported or copied', async () => {
  const LINES = '500 g moonshadow\n2 carrots';
  const isFound = async (recipeId: number) =>
    (
      await titles(
        `userRecipes(first: 99, searchTerm: "", createdImportedFilter: true, allergyFilters: ["Fish"]) {
           edges { node { title } } }`,
      )
    ).includes(`Mystery ${recipeId}`);
  const newRecipe = (fields: object, isTyped: boolean) => {
    const recipeId = addRow('recipes', { title: '', publishedById: id, ...fields });
    run("UPDATE recipes SET title = 'Mystery ' || id WHERE id = ?", recipeId);
    replaceLines(recipeId, LINES, { isTyped });
    recipeChanged(recipeId);
    return recipeId;
  };
  const copy = async (recipeId: number) => {
    const { data } = await ask<{ copyRecipe: { recipe: { id: string } } }>(
      nora,
      `mutation { copyRecipe(recipeId: ${recipeId}) { recipe { id } } }`,
    );
    const copied = Number(data.copyRecipe.recipe.id);
    run("UPDATE recipes SET title = 'Mystery ' || id WHERE id = ?", copied);
    return copied;
  };
  const save = (recipeId: number, text: string) =>
    ask(
      nora,
      `mutation ($text: String!) { bulkCreateOrUpdateRecipeIngredient(
         recipeId: ${recipeId}, rawIngredientListString: $text) { success } }`,
      { text },
    );

  const typed = newRecipe({}, true);
  const imported = newRecipe({ importType: 'URL', sourceUrl: 'https://example.com/' }, false);
  const ofOthers = newRecipe({ published: true, publishedById: null }, true);
  const copies = await Promise.all([typed, imported, ofOthers].map(copy));
  const found = await Promise.all([typed, imported, ...copies].map(isFound));
  assert.deepEqual(found, [true, false, true, false, false]);

  // Another amount doesn't tell what the food is.
  await save(imported, LINES.replace('500', '400'));
  assert.equal(await isFound(imported), false);
  await save(imported, '400 g my own crumble\n2 carrots');
  assert.equal(await isFound(imported), true);
  // Its page told only a part of its ingredients, until somebody adds the others.
  run('UPDATE recipes SET mayLackIngredients = 1 WHERE id = ?', imported);
  recipeChanged(imported);
  assert.equal(await isFound(imported), false);
  await save(imported, '2 carrots\n1 onion');
  assert.equal(await isFound(imported), true);
  run('DELETE FROM recipes WHERE id IN ?', [typed, imported, ofOthers, ...copies]);
});

test('the card of a collection and the profile count what the collections show', async () => {
  for (const [title, ingredients, published] of [
    ['Porridge', '1 cup milk', 1],
    ['Crumble', '1 cup moonshadow crumble', 1],
    ['Roast', '1 chicken', 1],
    ['Half a Custard', '1 cup milk', 0],
  ]) {
    const { data } = await ask<{ createRecipe: { recipe: { id: string } } }>(
      nora,
      `mutation { createRecipe(title: "${title}") { recipe { id } } }`,
    );
    await ask(
      nora,
      `mutation { bulkCreateOrUpdateRecipeIngredient(
         recipeId: ${data.createRecipe.recipe.id}, rawIngredientListString: "${ingredients}") { success } }`,
    );
    const recipeId = Number(data.createRecipe.recipe.id);
    run`UPDATE recipes SET published = ${published} WHERE id = ${recipeId}`;
    collectImport({ id, householdId } as User, recipeId);
    // It is in two collections, but only one recipe.
    collect(recipeId, Number(collections.shelvesOf(householdId).at(-1)?.id));
  }
  type Collections = {
    all: {
      edges: {
        node: { id: string; name: string; recipeCount: number; hiddenRecipeCount: number };
      }[];
    };
  };
  const countOf = async () => {
    const { data } = await ask<Collections>(
      nora,
      '{ all: householdRecipeCollections { edges { node { id name recipeCount hiddenRecipeCount } } } }',
    );
    return data.all.edges.map(({ node }) => node).find(({ name }) => name === 'Imported');
  };
  const savedCount = async () =>
    (await ask<{ savedRecipeCount: number }>(nora, '{ savedRecipeCount }')).data.savedRecipeCount;
  const saved = await savedCount();
  const { id: imported, recipeCount: before = 0 } = (await countOf()) ?? {};
  const shown = (filters: string) =>
    titles(`userRecipes(first: 99, searchTerm: "", recipeCollectionId: ${imported}, ${filters}) {
              edges { node { title } } }`);
  await chooseAllergies('Milk');
  await ask(
    nora,
    `mutation { questionAnswerMutation(
       questionText: "", questionKey: "DIET_PREFERENCE", answerList: ["Vegetarian"]) { success } }`,
  );
  const recipes = await shown('allergyFilters: ["Milk"], dietFilters: ["Vegetarian"]');
  assert.ok(recipes.includes('Crumble'));
  assert.ok(!recipes.includes('Porridge') && !recipes.includes('Roast'));
  assert.ok(recipes.includes('Half a Custard'), 'somebody has yet to finish it');
  const card = await countOf();
  assert.equal(card?.recipeCount, recipes.length);
  assert.equal(card.hiddenRecipeCount, before - recipes.length);
  assert.ok(recipes.length < before);
  assert.equal(await savedCount(), saved, 'what is saved stays saved');
  await chooseAllergies();
  await ask(
    nora,
    `mutation { questionAnswerMutation(
       questionText: "", questionKey: "DIET_PREFERENCE", answerList: []) { success } }`,
  );
});

test('on any diet, somebody’s own recipes are found, unless they are known not to fit', async () => {
  const { recipe } = await change<{ recipe: { id: string } }>(
    nora,
    'createRecipe(title: "Riddle Roast") { recipe { id } }',
  );
  await change(
    nora,
    `bulkCreateOrUpdateRecipeIngredient(recipeId: ${recipe.id}, rawIngredientListString: "1 chicken") { success }`,
  );
  await change(nora, `editRecipe(recipeId: ${recipe.id}, published: true) { success }`);
  const found = (diet: string) =>
    titles(`userRecipes(first: 9, searchTerm: "riddle roast", recipeCollections: true, dietFilters: ["${diet}"]) {
              edges { node { title } } }`);
  assert.deepEqual([await found('Keto'), await found('Vegetarian')], [['Riddle Roast'], []]);

  await change(nora, `deleteRecipe(recipeId: ${recipe.id}) { success }`);
});

test('a filter that would leave out nothing is refused', async () => {
  for (const unknown of [
    'userRecipes(first: 1, allergyFilters: ["milk"]) { totalCount }',
    'userRecipes(first: 1, dislikedIngredientsFilters: ["moonshadow"]) { totalCount }',
    'shoppingCartSwappableProducts(cartId: 1, allergyFilters: ["Sesame"]) { edges { node { id } } }',
  ]) {
    const { errors } = await ask(nora, `{ ${unknown} }`);
    assert.match(errors?.[0].message ?? '', /"(milk|moonshadow|Sesame)"/);
  }
  const { success, message } = await change(
    nora,
    'questionAnswerMutation(questionText: "", questionKey: "ALLERGENS", answerList: ["Nuts"]) { success message }',
  );
  assert.equal(success, false);
  assert.match(message ?? '', /"Nuts"/);
});

test('a copied recipe keeps its diets until food is added', async () => {
  const found = async (diet: string) => {
    const { data } = await ask<{ userRecipes: { edges: { node: { id: string } }[] } }>(
      nora,
      `{ userRecipes(first: 50, searchTerm: "", ${diet}) { edges { node { id } } } }`,
    );
    return data.userRecipes.edges.map(({ node }) => node.id);
  };
  // Own recipes are found on any diet, but not their copies.
  const own = await found('createdImportedFilter: true');
  const original = (await found('dietFilters: ["Keto"]')).find(id => !own.includes(id));
  const { data } = await ask<{ copyRecipe: { recipe: { id: string } } }>(
    nora,
    `mutation { copyRecipe(recipeId: ${original}) { recipe { id } } }`,
  );
  const { id: copy } = data.copyRecipe.recipe;
  const OWN = 'createdImportedFilter: true, dietFilters: ["Keto"]';
  assert.ok((await found(OWN)).includes(copy));
  await ask(
    nora,
    `mutation { addRecipeIngredient(recipeId: ${copy}, ingredientName: "corn syrup") { success } }`,
  );
  assert.ok(!(await found(OWN)).includes(copy));
});

test('food that the user avoids isn’t used as a substitute', async () => {
  run('DELETE FROM purchases WHERE householdId = ?', householdId);
  const foods = column<number>(
    `SELECT defaultProductId AS productId FROM coreIngredients
    WHERE name = 'milk' OR name <> 'oat milk' AND id IN (
       SELECT coreIngredientId FROM recipeIngredients JOIN recipes ON recipes.id = recipeId
       WHERE title LIKE 'Overnight Oats%')`,
  );
  addPurchases({ id, householdId }, foods);

  // Milk could replace the oat milk, but not for somebody who avoids milk.
  const cookable = (filter: string) =>
    titles(`userRecipes(first: 9, searchTerm: "overnight oats", cookNowFilter: true ${filter}) {
              edges { node { title } } }`);
  assert.equal((await cookable('')).length, 1);
  assert.deepEqual(await cookable(', allergyFilters: ["Milk"]'), []);
  assert.deepEqual(await cookable(', dietFilters: ["Vegan"]'), []);

  const held = async () => {
    const { data } = await ask<{ foods: { edges: { node: { ingredient: Food } }[] } }>(
      nora,
      '{ foods: householdPurchasesForAllCoreIngredients { edges { node { ingredient { id name } } } } }',
    );
    return new Map(
      data.foods.edges.map(({ node }) => [node.ingredient.name, node.ingredient.id] as const),
    );
  };
  assert.ok((await held()).has('oat milk'));
  await ask(
    nora,
    `mutation { addDislikedIngredients(ingredientIds: [${(await held()).get('milk')}]) { success } }`,
  );
  assert.ok(!(await held()).has('oat milk'));
  await ask(nora, 'mutation { removeDislikedIngredients(removeAll: true) { success } }');
});

test('only food that the user eats is offered for the pantry and the list', async () => {
  run('DELETE FROM purchases WHERE householdId = ?', householdId);
  type Foods = { edges: { node: Food }[] };
  const offered = async () => {
    const { data } = await ask<{ pantry: Foods; list: Foods }>(
      nora,
      `{ pantry: mostCommonMissingIngredients { edges { node { id name } } }
         list: recommendedShoppingListIngredients { edges { node { id name } } } }`,
    );
    return [data.pantry, data.list].map(({ edges }) => edges.map(({ node }) => node));
  };
  const [[first]] = await offered();
  await ask(
    nora,
    `mutation {
       addDislikedIngredients(ingredientIds: [${first.id}]) { success }
       questionAnswerMutation(questionText: "Any?", questionKey: "DIET_PREFERENCE", answerList: ["Vegan"]) { success }
     }`,
  );
  for (const foods of await offered()) {
    const names = foods.map(({ name }) => name);
    assert.ok(names.length > 0);
    const unfit = [first.name, 'eggs', 'milk', 'butter', 'honey'];
    assert.deepEqual(
      names.filter(name => unfit.includes(name)),
      [],
    );
  }
});
