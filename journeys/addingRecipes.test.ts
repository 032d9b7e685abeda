import assert from 'node:assert/strict';
import { test } from 'node:test';
import { Household } from './household.ts';
import {
  holdUntil,
  importRecipeFrom,
  labelled,
  openRecipeImport,
  searchRecipes,
  shown,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();
const PIE = 'Old-Fashioned Cherry Pie';

test('Nora brings a recipe from the web, and Sam finds it', async () => {
  const page = `${household.address}/static/samples/cherry-pie.html`;
  const nora = await household.member('nora');
  await openRecipeImport(nora);

  await importRecipeFrom(nora, 'my favorite pie');
  await shown(nora, 'This doesn’t look like a valid URL').waitFor();
  await importRecipeFrom(nora, `${household.address}/nothing.html`);
  await shown(nora, "Sorry we didn't find a recipe at this URL").waitFor();
  await tap(nora, 'CLEAR URL');

  await importRecipeFrom(nora, page);
  await shown(nora, 'Done!').waitFor();
  await tap(nora, 'View Imported Recipes');
  await nora.getByRole('button', { name: PIE }).waitFor();

  const sam = await household.member('sam');
  await openRecipeImport(sam);
  await importRecipeFrom(sam, `${page}?utm_source=nora`);
  await tap(sam, 'View Recipe');
  await sam.getByText('INGREDIENTS', { exact: true }).first().waitFor();
  await labelled(sam, 'Back').click();
  await sam.getByRole('button', { name: 'Imported 1 RECIPE' }).waitFor();
});

test('a card that is held shows its menu, and isn’t opened when the finger leaves', async () => {
  const nora = await household.member('nora');
  await searchRecipes(nora, 'onion soup');
  const card = nora.getByRole('button', { name: 'French Onion Soup' });
  const menu = nora.getByRole('menuitem').first();
  await holdUntil(nora, card, menu);
  await menu.waitFor({ state: 'detached' });
  await nora.waitForTimeout(500);
  assert.equal(await nora.getByText('INGREDIENTS', { exact: true }).count(), 0);
  await card.tap();
  await nora.getByText('INGREDIENTS', { exact: true }).first().waitFor();
});

test('Nora holds a card and slides to what she wants to do with it', async () => {
  const nora = await household.member('nora');
  await searchRecipes(nora, 'onion soup');
  const card = nora.getByRole('button', { name: 'French Onion Soup' });

  await card.hover();
  await nora.mouse.down();
  // The buttons are still moving to their places when they appear.
  await until(async () => {
    await nora.getByRole('menuitem', { name: 'Add To Shopping List' }).hover();
    return (await nora.getByText('Add To Shopping List', { exact: true }).count()) > 0;
  }, 'the button is never selected');
  await nora.mouse.up();
  await shown(nora, 'Add to Shopping List').waitFor();
  await labelled(nora, 'Close').click();
  await labelled(nora, 'What a recipe card can do').waitFor({ state: 'detached' });

  await card.click({ button: 'right' });
  await nora.getByRole('menuitem', { name: 'Save To Collection' }).waitFor();
  await nora.keyboard.press('Tab');
  await nora.keyboard.press('Enter');
  await tap(nora, 'Weeknight Dinners');
  await shown(nora, 'The recipe was added to Weeknight Dinners').waitFor();
});
