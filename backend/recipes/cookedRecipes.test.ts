import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ask } from '../core/testing/testing.ts';
import { type Connection, nodes, nora, recipeTitled } from './testing.ts';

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
