import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  answerTo,
  drag,
  goBack,
  labelled,
  openMyRecipes,
  openRecipe,
  shown,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();

async function openCollections(page: Page) {
  await openMyRecipes(page);
  await shown(page, 'Collections').waitFor();
}

const collection = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`^${name} \\d+ RECIPES?$`) });

test('what Nora keeps in a collection of hers, Sam finds there', async () => {
  const nora = await household.member('nora');
  const sam = await household.member('sam');
  await openCollections(sam);

  await openCollections(nora);
  await tap(nora, '+ New Collection');
  await labelled(nora, 'COLLECTION NAME').fill('Curry Night');
  await tap(nora, 'Save New Collection');
  await collection(nora, 'Curry Night').waitFor();
  await collection(sam, 'Curry Night').click();
  await shown(sam, 'Use the save button to add recipes to this collection').waitFor();

  await nora.getByRole('tab', { name: 'EXPLORE' }).click();
  await openRecipe(nora, 'Chicken Tikka Masala');
  await tap(nora, 'Save');
  await collection(nora, 'Curry Night').last().click();
  await shown(nora, 'The recipe was added to Curry Night').waitFor();
  await sam.getByRole('button', { name: 'Chicken Tikka Masala' }).waitFor();
});

test('it can be renamed, moved and deleted; an open one closes then', async () => {
  const nora = await household.member('nora');
  const sam = await household.member('sam');
  await openCollections(sam);
  await collection(sam, 'Baking').click();

  await openCollections(nora);
  await labelled(nora, 'Edit collections').click();
  await nora.getByRole('button', { name: /^\d Baking$/ }).click();
  await labelled(nora, 'COLLECTION NAME').fill('From the Oven');
  await goBack(nora);
  await shown(sam, 'From the Oven').waitFor();

  const handle = await nora.getByAltText('Move From the Oven').boundingBox();
  assert.ok(handle);
  const x = handle.x + 10;
  await drag(nora, { x, y: handle.y + 10 }, { x, y: 60 });
  const isStored = answerTo(nora, 'editRecipeCollectionsMutation');
  await goBack(nora);
  await isStored;
  const heightOf = async (name: string) =>
    (await collection(nora, name).boundingBox())?.y ?? Number.NaN;
  const isFirst = async () => (await heightOf('From the Oven')) < (await heightOf('Imported'));
  await until(isFirst, 'the collection is not where it was moved to');

  await collection(nora, 'From the Oven').click();
  await tap(nora, 'From the Oven');
  await tap(nora, 'Delete Collection');
  await tap(nora, 'Yes, Delete it');
  for (const member of [nora, sam]) {
    await shown(member, 'Collections').waitFor();
    await collection(member, 'From the Oven').waitFor({ state: 'detached' });
  }
});

test('all collections are searched together, and from there all recipes', async () => {
  const nora = await household.member('nora');
  await openCollections(nora);
  await labelled(nora, 'Filter').click();
  await shown(nora, 'Recipe Filter').waitFor();
  await labelled(nora, 'Close').click();
  await shown(nora, 'Collections').waitFor();

  const lowest = shown(nora, '+ New Collection');
  await lowest.scrollIntoViewIfNeeded();
  const place = await lowest.boundingBox();
  await tap(nora, 'ARTICLES');
  await openMyRecipes(nora);
  await until(async () => (await lowest.boundingBox())?.y === place?.y, 'the list has moved');

  await tap(nora, 'Search my recipes');
  await nora.keyboard.type('bibimbap');
  await nora.keyboard.press('Enter');
  await shown(nora, 'All collections').waitFor();
  await tap(nora, 'SEARCH ALL RECIPES');
  await nora.getByRole('button', { name: 'Bibimbap' }).first().waitFor();
});
