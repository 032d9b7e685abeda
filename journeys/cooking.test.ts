import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import { allAnswered, answerTo, openRecipe, purchaseRow, shown, tap } from './steps.ts';

const household = await Household.open();

test('who has cooked takes out of the pantry what it used up, and is asked how it was', async () => {
  const nora = await household.member('nora');
  await openRecipe(nora, 'Spaghetti al Pomodoro');
  await nora.getByRole('tab', { name: 'Directions' }).last().click();
  await nora.getByRole('checkbox').filter({ visible: true }).last().click();
  await shown(nora, 'Did you cook this?').waitFor();
  await tap(nora, "Yes, let's update the pantry");

  await purchaseRow(nora, 'Fresh Basil').getByText('REMOVE').click();
  await tap(nora, 'Done updating my pantry');
  await shown(nora, 'How was this recipe?').waitFor();
  await tap(nora, 'SKIP');
  await shown(nora, 'How was this recipe?').waitFor({ state: 'hidden' });
  await nora.getByRole('tab', { name: 'Ingredients' }).last().click();
  await shown(nora, '1 SUBSTITUTION IN YOUR PANTRY').waitFor();
});

test('who left the directions without a word is asked once at the next start', async () => {
  type Found = { userRecipes: { edges: { node: { id: string } }[] } };
  const { userRecipes } = await household.ask<Found>(
    'sam',
    '{ userRecipes(searchTerm: "Guacamole") { edges { node { id } } } }',
  );
  const { id } = userRecipes.edges[0].node;
  await household.ask(
    'sam',
    `mutation { cookedRecipeMutation(
      recipeId: ${id}, confirmed: false, prompted: false, timeSpent: 900
    ) { message } }`,
  );
  const sam = await household.member('sam');
  await shown(sam, 'Did you cook this?').waitFor();
  await shown(sam, 'Guacamole').waitFor();
  await tap(sam, 'Nope');
  await allAnswered(sam);
  // At a start there is only one question. The one about the pantry only comes if there is none
  // about a recipe.
  const isNextQuestion = answerTo(sam, 'promptUpdatePantryQuery');
  await sam.reload();
  await isNextQuestion;
  assert.equal(await sam.getByText('Did you cook this?').count(), 0);
});
