import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household, phone } from './household.ts';
import {
  categoryRow,
  goBack,
  labelled,
  middleOf,
  openTab,
  placeAtRest,
  scrollTo,
  shown,
  signIn,
  swipe,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();

/** Checks that the pantry shows the categories in this order. */
async function expectInOrder(page: Page, categories: string[]) {
  const tops: number[] = [];
  for (const name of categories) {
    const header = categoryRow(page, name);
    await header.waitFor();
    tops.push((await header.boundingBox())?.y ?? Number.NaN);
  }
  const sorted = tops.toSorted((one, other) => one - other);
  assert.deepEqual(tops, sorted, `from the top down: ${categories}`);
}

test('Nora finds her milk and makes room for a second fridge', async () => {
  const nora = await household.member('nora');
  await expectInOrder(nora, ['Expiring Soon', 'Recently Added']);

  await nora.getByPlaceholder('Search your pantry').fill('oat m');
  await tap(nora, 'Oat Milk');
  const nothingFound = nora.getByText(`There aren't any items matching "Oat Milk" in your Pantry.`);
  await nothingFound.waitFor();
  await tap(nora, 'Add "Oat Milk" to your Pantry');
  await nora.getByLabel('Add Oat Milk').click();
  await shown(nora, 'REMOVE').waitFor();
  await goBack(nora);
  await nothingFound.waitFor({ state: 'detached' });
  await nora.getByLabel('Clear search').click();
  await nora.getByPlaceholder('Search your pantry').fill('mil');
  await tap(nora, 'Milk');
  await nora.getByText('Whole Milk').waitFor();
  await goBack(nora);

  await nora.getByLabel('Add to pantry').click();
  await tap(nora, 'Add new pantry category or location');
  await nora.getByLabel('CATEGORY NAME').fill('garage FRIDGE');
  await nora.getByLabel('POSITION').fill('2');
  await tap(nora, 'Save New Category');

  const withFridge = ['Expiring Soon', 'Garage Fridge', 'Recently Added'];
  await expectInOrder(nora, withFridge);
  await nora.reload();
  await expectInOrder(nora, withFridge);
});

/** Both arrows are there until the row has been measured. */
const arrowToTheRight = (page: Page) => page.locator('.rowArrow').filter({ visible: true }).last();

test('a mouse has arrows for a shelf, and its wheel still scrolls the page', async () => {
  const sam = await household.person({ width: 590, height: 700 });
  await signIn(sam, 'sam@larderix.example');
  const tile = sam.getByRole('button', { name: 'French Baguette, 1' }).first();
  const place = async () => (await tile.boundingBox()) ?? { x: 0, y: 0 };
  await tile.hover();
  const before = await place();
  await arrowToTheRight(sam).click();
  await until(async () => (await place()).x < before.x, 'The shelf stays');
  await sam.mouse.wheel(0, 100);
  await until(async () => (await place()).y < before.y, 'The page stays');
});

test('the arrows of a row leave the small buttons of its cards free', async () => {
  // Unlike `phone` itself, this is a narrow window with a mouse.
  const sam = await household.person({ ...phone });
  await signIn(sam, 'sam@larderix.example');
  await openTab(sam, 'SHOP');
  await labelled(sam, 'Add to shopping list').click();
  await tap(sam, 'Browse the grocery store');
  const buttons = sam.getByLabel(/^Add .+ to cart$/).filter({ visible: true });
  await buttons.first().hover();
  const arrow = await placeAtRest(arrowToTheRight(sam));
  assert(arrow);
  const covered = await buttons.evaluateAll(
    (all, { x, y, width, height }) =>
      all
        .map(button => button.getBoundingClientRect())
        .filter(({ left, right, top, bottom }) => {
          const isBeside = left >= x + width || right <= x;
          return !isBeside && top < y + height && bottom > y;
        }),
    arrow,
  );
  assert.deepEqual(covered, []);
});

test('the pantry stays where Nora scrolled to while another screen covers it', async () => {
  const nora = await household.member('nora');
  await shown(nora, 'Expiring Soon').hover();
  await nora.mouse.wheel(0, 10_000);
  const all = categoryRow(nora, 'All');
  const top = async () => (await all.boundingBox())?.y;
  await all.hover();
  const topBefore = await top();
  await all.click();
  await shown(nora, 'MULTI-SELECT').waitFor();
  await goBack(nora);
  await shown(nora, 'MULTI-SELECT').waitFor({ state: 'hidden' });
  assert.equal(await top(), topBefore);
});

test('"Back" answers an open question, and Nora stays where she is', async () => {
  const nora = await household.member('nora');
  await categoryRow(nora, 'Dairy').click();
  await labelled(nora, 'Category options').click();
  await tap(nora, 'Delete All Items in Dairy');
  const question = nora.getByRole('alertdialog');
  await question.waitFor();
  await nora.goBack();
  await question.waitFor({ state: 'detached' });
  await shown(nora, 'Delete All Items in Dairy').waitFor();
});

test('the tour that Nora starts in a category shows her the whole pantry', async () => {
  const nora = await household.member('nora');
  await scrollTo(nora, categoryRow(nora, 'All'));
  await categoryRow(nora, 'All').click();
  await labelled(nora, 'Category options').click();
  await tap(nora, 'Watch Pantry Tutorial');
  await nora.getByRole('button', { name: 'Tap here to add products to your Pantry.' }).waitFor();
  await shown(nora, 'MULTI-SELECT').waitFor({ state: 'hidden' });
  const first = categoryRow(nora, 'Expiring Soon');
  await until(
    async () => ((await first.boundingBox())?.y ?? -1) > 0,
    'the first shelf is in sight',
  );
});

test('the list scrolls under the tip that lies over it, and a press takes the tip away', async () => {
  // Nora has used the button that it explains.
  const sam = await household.member('sam');
  const tip = sam.getByRole('button', { name: /^Try the new receipt scanner/ });
  const first = categoryRow(sam, 'Expiring Soon');
  const top = async () => (await first.boundingBox())?.y ?? Number.NaN;

  await tip.hover();
  const before = await top();
  await sam.mouse.wheel(0, 100);
  await until(async () => (await top()) === before - 100, 'the wheel moves the list');

  await tip.click();
  await tip.waitFor({ state: 'detached' });
});

test('keys and screen readers find nothing of a tab that is not open', async () => {
  const nora = await household.member('nora');
  await openTab(nora, 'PROFILE');
  await nora.getByLabel('Settings').waitFor();
  await openTab(nora, 'PANTRY');
  await nora.getByLabel('Settings').waitFor({ state: 'hidden' });
});

test('a sheet can be pulled down, but not while its list scrolls', async () => {
  const nora = await household.member('nora');
  const sheet = nora.getByRole('dialog');
  const title = sheet.getByRole('heading', { name: 'Add To Pantry' });
  await nora.setViewportSize({ width: 375, height: 300 });
  await labelled(nora, 'Add to pantry').click();
  const last = sheet.getByText('Add new pantry category or location');
  await last.scrollIntoViewIfNeeded();
  const before = await middleOf(last);
  await swipe(nora, await middleOf(sheet.getByText('Common ingredients & search')), 120);
  await until(async () => (await middleOf(last)).y > before.y, 'The list does not scroll');
  assert.ok(await title.isVisible());

  await swipe(nora, await middleOf(title), 120);
  await sheet.waitFor({ state: 'detached' });
});
