import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household, tablet } from './household.ts';
import { allAnswered, labelled, openTab, scrollTo, shown, signIn, signOut, tap } from './steps.ts';

const household = await Household.open();

test('Nora looks for a quick chicken dinner', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'COOK');
  await nora.getByRole('tab', { name: 'MY RECIPES' }).waitFor();

  await nora.getByPlaceholder('Search all recipes').fill('chicken');
  await nora.keyboard.press('Enter');
  await shown(nora, 'All Recipes').waitFor();
  await nora.getByRole('tab', { name: 'MY RECIPES' }).waitFor({ state: 'detached' });
  const all = await nora
    .getByText(/^\d+ RECIPES$/)
    .filter({ visible: true })
    .innerText();
  await nora.getByRole('button', { name: 'Chicken Tikka Masala' }).waitFor();

  await labelled(nora, 'Filter').click();
  await tap(nora, `Show ${all.toLowerCase()}`);
  await tap(nora, '< 30 MIN');
  await shown(nora, all).waitFor({ state: 'hidden' });
  await labelled(nora, 'Remove < 30 MIN').click();
  await shown(nora, all).waitFor();
  await scrollTo(nora, nora.getByText('These are all of the recipes that matched chicken'));

  await tap(nora, 'Chicken Salad with Grapes and Avocado');
  await nora.getByText('INGREDIENTS', { exact: true }).first().waitFor();
  await labelled(nora, 'Back').click();
  await nora.getByText('These are all of the recipes that matched chicken').waitFor();

  await labelled(nora, 'Clear search').click();
  await nora.getByRole('tab', { name: 'MY RECIPES' }).waitFor();
});

test('her diet is remembered until the next time, the time to cook is not', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'COOK');
  await labelled(nora, 'Filter').click();
  await tap(nora, 'Time');
  await tap(nora, '< 45 MIN');
  await tap(nora, 'Diets, Allergens & Dislikes');
  await tap(nora, 'VEGAN');
  await nora.getByText(/^Show \d+ recipes$/).click();
  await labelled(nora, 'Remove VEGAN').waitFor();
  await labelled(nora, 'Remove < 45 MIN').waitFor();

  await signOut(nora);
  await signIn(nora, 'nora@larderix.example');
  await openTab(nora, 'COOK');
  await labelled(nora, 'Remove VEGAN').waitFor();
  assert.equal(await labelled(nora, 'Remove < 45 MIN').count(), 0);
});

test('in a wide window the filters stand beside what they leave', async () => {
  const sam = await household.person(tablet);
  await signIn(sam, 'sam@larderix.example');
  await openTab(sam, 'COOK');
  await sam.getByPlaceholder('Search all recipes').filter({ visible: true }).click();
  await sam.keyboard.type('chicken');
  await sam.keyboard.press('Enter');
  await sam.getByRole('button', { name: 'Chicken Tikka Masala' }).waitFor();
  await labelled(sam, 'Clear search').click();

  await labelled(sam, 'Filter').click();
  await tap(sam, 'Course & Cuisine');
  await tap(sam, 'SOUPS');
  await sam.getByRole('button', { name: /Soup/ }).first().waitFor();
  await labelled(sam, 'Filter, 1 active').click();
  await shown(sam, 'Course & Cuisine').waitFor({ state: 'detached' });

  await labelled(sam, 'Cook now').click();
  await sam.getByText(/with ingredients in your pantry|you can Cook Now/).waitFor();
});

test('on a phone held sideways, what can be cooked now is reached past the advice above it', async () => {
  const sam = await household.person({ width: 667, height: 375 });
  await signIn(sam, 'sam@larderix.example');
  await openTab(sam, 'COOK');
  await tap(sam, 'COOK NOW');
  await shown(sam, 'Add Ingredients To See More Recipes').waitFor();
  await sam.mouse.move(300, 200);
  await sam.mouse.wheel(0, 250);
  await sam.getByRole('button', { name: 'What a recipe card can do' }).first().click();
});

test('the results of another search are shown from their top', async () => {
  const sam = await household.member('sam');
  await openTab(sam, 'COOK');
  await sam.getByRole('button', { name: 'Crispy Smashed Potatoes', exact: true }).waitFor();
  await tap(sam, 'COOK NOW');
  await scrollTo(sam, shown(sam, 'SEARCH ALL RECIPES'));
  await tap(sam, 'SEARCH ALL RECIPES');
  await sam.getByRole('button', { name: 'Crispy Smashed Potatoes', exact: true }).waitFor();
});

test('a search without articles goes on among the recipes, also while a plan is filled', async () => {
  const sam = await household.member('sam');
  await openTab(sam, 'PLAN');
  await labelled(sam, 'Add to plan').click();
  await tap(sam, 'Recipes');
  // The second time, the first tab has been asked for the same search before.
  for (const _ of [1, 2]) {
    await tap(sam, 'ARTICLES');
    await sam.getByPlaceholder('Search all articles').filter({ visible: true }).fill('tikka');
    await sam.keyboard.press('Enter');
    await tap(sam, 'SEARCH ALL RECIPES');
    await shown(sam, 'All Recipes').waitFor();
    await labelled(sam, 'Clear search').click();
  }
  await tap(sam, 'DONE');
  await shown(sam, 'CURRENT').waitFor();
});

test('who has never used "Cook Now" is shown it at the first visit', async () => {
  const sam = await household.member('sam');
  await sam.route('**/graphql', async route => {
    const response = await route.fetch();
    const text = await response.text();
    const isUsed = /("step":"ENABLED_COOK_NOW",[^}]*"completed":)true/g;
    await route.fulfill({ response, body: text.replace(isUsed, '$1false') });
  });
  await sam.reload();
  await sam.getByRole('tab', { name: 'COOK' }).waitFor();
  await allAnswered(sam);
  await openTab(sam, 'COOK');
  await sam.getByText(/^Toggle on COOK NOW/).waitFor();
});
