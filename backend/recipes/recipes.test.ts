import assert from 'node:assert/strict';
import { existsSync } from 'node:fs';
import { test } from 'node:test';
import { createUser, deleteUser } from '../accounts/accounts.ts';
import { createHousehold, giveNewHousehold } from '../accounts/households.ts';
import { sessionToken } from '../accounts/tokens.ts';
import { one } from '../core/database/database.ts';
import { ask } from '../core/testing/testing.ts';
import {
  type Connection,
  change,
  grace,
  nodes,
  nora,
  type Outcome,
  recipeTitled,
  sam,
  titles,
} from './testing.ts';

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
