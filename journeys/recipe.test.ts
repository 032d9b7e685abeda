import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household, phone, tablet } from './household.ts';
import { goBack, labelled, openRecipe, openTab, shown, signIn, tap } from './steps.ts';

const household = await Household.open();

/** Opens a recipe that the tab shows without a search. */
async function openListedRecipe(page: Page, title: string) {
  await openTab(page, 'COOK');
  await page.getByRole('button', { name: title, exact: true }).first().click();
  await page.getByRole('tab', { name: 'Directions' }).waitFor();
}

const isWholeInWindow = (element: Element) => {
  const { top, bottom } = element.getBoundingClientRect();
  return top >= 0 && bottom <= window.innerHeight;
};

test('a recipe is scaled and cooked from, and keeps its place', async () => {
  const nora = await household.member('nora');
  await openListedRecipe(nora, 'Spaghetti al Pomodoro');
  await shown(nora, '6 / 6').waitFor();
  await shown(nora, '14 oz').waitFor();

  await labelled(nora, 'More').click();
  await labelled(nora, 'More').click();
  await shown(nora, 'SCALED 1.5X').waitFor();
  await shown(nora, '21 oz').waitFor();

  await nora.getByRole('tab', { name: 'Directions' }).last().click();
  const steps = nora.getByRole('checkbox').filter({ visible: true });
  await steps.nth(1).press('Space');
  await nora.getByRole('tab', { name: 'Ingredients' }).last().click();
  await nora.getByRole('tab', { name: 'Directions' }).last().click();
  assert.equal(await steps.nth(1).getAttribute('aria-checked'), 'true');

  await steps.last().scrollIntoViewIfNeeded();
  await openTab(nora, 'PANTRY');
  await openTab(nora, 'COOK');
  assert(await steps.last().evaluate(isWholeInWindow), 'the last step has gone out of sight');

  await nora.setViewportSize({ width: phone.height, height: phone.width });
  await nora.getByRole('tab', { name: 'NUTRITION' }).first().waitFor();
  assert.equal(await steps.nth(1).getAttribute('aria-checked'), 'true');
  await nora.getByRole('tab', { name: 'NUTRITION' }).first().click();
  await nora.setViewportSize(phone);
  await nora.getByRole('tab', { name: 'Ingredients', selected: true }).first().waitFor();

  // The servings that she chooses in another tab are of another recipe.
  const tab = await nora.context().newPage();
  await tab.goto(household.address);
  await openRecipe(tab, 'Chana Masala');
  await labelled(tab, 'More').click();
  await shown(tab, 'SCALED 1.25X').waitFor();
  await labelled(nora, 'More').click();
  await shown(nora, 'SCALED 1.75X').waitFor();
  await tab.close();

  await nora.reload();
  await openListedRecipe(nora, 'Spaghetti al Pomodoro');
  await shown(nora, 'SCALED 1.75X').waitFor();
  await openRecipe(nora, 'Chana Masala');
  await shown(nora, 'SCALED 1.25X').waitFor();
});

test('a recipe that couldn’t be read is shown when the connection is back', async () => {
  const sam = await household.member('sam');
  await openListedRecipe(sam, 'Spaghetti al Pomodoro');
  await goBack(sam);
  await sam.context().setOffline(true);
  await sam.getByRole('button', { name: 'Margherita Pizza', exact: true }).first().click();
  await sam.getByText('Lost network connection. Please, try again later.').waitFor();
  await sam.context().setOffline(false);
  await shown(sam, 'SERVINGS').waitFor();
});

test('an upright tablet shows the same recipe, and leads on to others like it', async () => {
  const nora = await household.person({ width: tablet.height, height: 1200 });
  await signIn(nora, 'nora@larderix.example');
  await openTab(nora, 'COOK');
  await nora.getByRole('button', { name: 'Spaghetti al Pomodoro', exact: true }).first().click();
  await tap(nora, 'NUTRITION');
  await shown(nora, 'PER SERVING').waitFor();
  await tap(nora, 'INGREDIENTS');
  await nora.mouse.move(500, 400);
  await nora.mouse.wheel(0, 3000);
  const related = shown(nora, 'Related Recipes');
  await related.waitFor();
  await related.locator('..').getByRole('button').first().click();
  await shown(nora, 'Spaghetti al Pomodoro').waitFor({ state: 'hidden' });
  await goBack(nora);
  await shown(nora, 'Spaghetti al Pomodoro').waitFor();
});
