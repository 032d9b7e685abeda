import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  categoryRow,
  goBack,
  labelled,
  listRow,
  openSettings,
  openShoppingList,
  openTab,
  pictureGone,
  shown,
  signIn,
  tap,
  until,
} from './steps.ts';

const household = await Household.open();

/**
 * Loads the page again, but holds the application's code back until the returned function is
 * called.
 */
async function startSlowly(page: Page) {
  const { promise: arrives, resolve: arrive } = Promise.withResolvers<void>();
  // Only these two files draw the first screen.
  await page.route(/\/js\/web\/(?!index|__expo)/, async route => {
    await arrives;
    await route.continue();
  });
  await page.reload({ waitUntil: 'commit' });
  return arrive;
}

test('presses on the first screen work before the application has loaded', async () => {
  const nora = await household.person();
  let arrive = await startSlowly(nora);
  await tap(nora, 'Log In');
  await shown(nora, 'Welcome Back').waitFor();
  await tap(nora, 'Login with E-mail');
  await nora.locator('[aria-busy=true]').waitFor();
  arrive();
  await labelled(nora, 'EMAIL').waitFor();

  // The application takes over the open sheet.
  arrive = await startSlowly(nora);
  await tap(nora, 'Get Started');
  arrive();
  await nora.getByTestId('toasts').waitFor({ state: 'attached' });
  await tap(nora, 'Sign up with E-mail');
  await labelled(nora, 'EMAIL').waitFor();

  await nora.reload();
  await signIn(nora, 'nora@larderix.example');
  await shown(nora, 'Recently Added').waitFor();
  // The page for the next start is stored some time after a start. On a slow machine, that can be
  // before signing in, so the page is loaded again.
  await nora.reload();
  await nora.waitForFunction(() => localStorage.lastPage?.includes('Recently Added'));

  arrive = await startSlowly(nora);
  await categoryRow(nora, 'Recently Added').click();
  arrive();
  await shown(nora, 'REMOVE').waitFor();
  await goBack(nora);
  await categoryRow(nora, 'Recently Added').waitFor();

  arrive = await startSlowly(nora);
  await nora.getByPlaceholder('Search your pantry').fill('oat m');
  arrive();
  await shown(nora, 'Oat Milk').waitFor();
  // What she looked for isn't what a start shows.
  await nora.reload();
  await categoryRow(nora, 'Recently Added').waitFor();
  await pictureGone(nora);

  // The tab has got a number since the pantry was last seen.
  await openShoppingList(nora);
  arrive = await startSlowly(nora);
  await openTab(nora, 'SHOP');
  arrive();
  await listRow(nora, 'Whole milk').waitFor();

  // The list is there at once from now on, and what is ticked on its copy stays ticked.
  await nora.waitForFunction(() => localStorage.lastPage?.includes('Whole milk'));
  arrive = await startSlowly(nora);
  await openTab(nora, 'SHOP');
  await listRow(nora, 'Whole milk').click();
  arrive();
  await pictureGone(nora);
  await nora.getByRole('checkbox', { name: 'Whole milk', checked: true }).waitFor();

  arrive = await startSlowly(nora);
  await shown(nora, 'Recently Added').hover();
  const top = async () => (await categoryRow(nora, 'Recently Added').boundingBox())?.y;
  const topBefore = await top();
  await nora.mouse.wheel(0, 150);
  await until(async () => (await top()) !== topBefore, 'the copy scrolls');
  const lastTop = await top();
  const scrolledTo = categoryRow(nora, 'Fruits & Vegetables');
  await scrolledTo.click();
  arrive();
  await shown(nora, 'REMOVE').waitFor();
  await goBack(nora);
  await scrolledTo.waitFor();
  assert.equal(await top(), lastTop);
});

test('a password typed in another tab isn’t stored in the browser', async () => {
  const nora = await household.member('nora');
  await openSettings(nora, 'Account');
  await tap(nora, 'Edit Profile');
  await tap(nora, '********');
  await labelled(nora, 'NEW PASSWORD').fill('my new secret');
  await openTab(nora, 'PANTRY');
  await shown(nora, 'Recently Added').waitFor();
  const arrive = await startSlowly(nora);
  const stored = await nora.evaluate(() => JSON.stringify(localStorage));
  arrive();
  assert.match(stored, /Recently Added/);
  assert.doesNotMatch(stored, /my new secret/);
});
