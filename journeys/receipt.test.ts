import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household, phone } from './household.ts';
import { choosePicture, labelled, listRow, openMyRecipes, openTab, shown, tap } from './steps.ts';

const household = await Household.open();

test('a photographed receipt is read, reviewed, and fills the pantry', async () => {
  const nora = await household.member('nora');
  await labelled(nora, 'Add to pantry').click();
  await tap(nora, 'Scan receipt');
  // There is no camera in the test, so the application asks for a file.
  await choosePicture(nora, 'Choose a photo', 'samples/receipt.jpg');
  const photo = await nora.getByAltText('The photo that you have taken').boundingBox();
  assert.ok(photo && photo.width < phone.width, 'all of the photo is in sight');
  await tap(nora, 'Finish');

  await shown(nora, 'Review Matches').waitFor();
  await shown(nora, 'GALA APPLES').waitFor();
  await tap(nora, 'Next');
  const isUnidentified = shown(nora, 'Skip');
  if (await isUnidentified.isVisible()) await isUnidentified.click();

  await shown(nora, '$31.31').waitFor();
  await tap(nora, 'ORG OAT MILK 64OZ');
  await listRow(nora, 'Black Beans').click();
  await tap(nora, 'Add 2 selected items to pantry');
  await nora.getByText('2 products added to your Pantry').waitFor();
  const [{ node }] = (
    await household.ask<{ householdPurchases: { edges: { node: { price: number } }[] } }>(
      'nora',
      '{ householdPurchases(searchTerm: "oat milk", first: 1) { edges { node { price } } } }',
    )
  ).householdPurchases.edges;
  assert.equal(node.price, 4.99);
});

test('a page of a cookbook becomes one of the household’s recipes', async () => {
  const sam = await household.member('sam');
  await openTab(sam, 'COOK');
  await tap(sam, 'MY RECIPES');
  await labelled(sam, 'Add a recipe').click();
  await tap(sam, 'Scan a recipe');
  await choosePicture(sam, 'Library', 'samples/cookbook-page.jpg');
  await shown(sam, 'Lemon Chicken with White Beans').waitFor();
  await tap(sam, 'View Recipe');
  await shown(sam, 'Lemon Chicken with White Beans').waitFor();
});

test('a recipe that can’t be read from a photo is typed', async () => {
  const sam = await household.member('sam');
  await openMyRecipes(sam);
  await labelled(sam, 'Add a recipe').click();
  await tap(sam, 'Scan a recipe');
  await choosePicture(sam, 'Library', 'articles/black-beans-start-to-finish.webp');
  await shown(sam, 'No recipe was found in the photo. Please try again.').waitFor();
  await tap(sam, 'Type the recipe instead');
  await labelled(sam, 'RECIPE NAME').fill('Grandma’s stew');
  await tap(sam, 'SAVE');
  await shown(sam, 'Ingredient List').waitFor();
});
