import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  answerTo,
  categoryRow,
  goBack,
  labelled,
  purchaseRow,
  scrollTo,
  shown,
  signIn,
  signOut,
  tap,
} from './steps.ts';

const household = await Household.open();

async function openMilk(page: Page) {
  await tap(page, 'Dairy');
  await tap(page, 'Whole Milk');
  await shown(page, 'Product Details').waitFor();
}

test('Nora changes her milk in every way, and Sam sees it', async () => {
  // In these two time zones it is never the same day.
  const nora = await household.memberElsewhere('nora', 'Pacific/Pago_Pago');
  const sam = await household.memberElsewhere('sam', 'Pacific/Kiritimati');
  await openMilk(sam);
  await openMilk(nora);

  await labelled(nora, 'More').click();
  await labelled(nora, 'More').click();
  await shown(sam, '70%').waitFor();

  await tap(nora, 'EDIT EXP. DATE');
  // Where Nora is, a year may end a day later than here.
  const otherYear = (await nora.evaluate(() => new Date().getFullYear())) + 2;
  for (let year = 0; year < 2; year++) await nora.getByLabel('Year').press('ArrowDown');
  await tap(nora, 'Confirm');
  const day = new RegExp(`^Expires on .*${otherYear}$`);
  await sam.getByText(day).waitFor();
  assert.equal(await sam.getByText(day).innerText(), await nora.getByText(day).innerText());

  await nora.getByRole('switch', { name: 'Frozen' }).click();
  await shown(sam, 'FROZEN').waitFor();

  await tap(nora, 'Remove');
  await shown(sam, 'CONSUMED').waitFor();
  await tap(nora, 'UNDO');
  await shown(sam, 'QUANTITY').waitFor();
  await shown(nora, 'QUANTITY').waitFor();

  await tap(nora, 'DAIRY');
  await nora.getByRole('checkbox', { name: 'Snacks' }).click();
  await tap(nora, 'Done');
  await labelled(nora, 'Close').click();
  await goBack(nora);
  await scrollTo(nora, categoryRow(nora, 'Snacks'));
  await tap(nora, 'Snacks');
  await shown(nora, 'Whole Milk').waitFor();
});

test('a quantity that is changed without a connection is saved later', async () => {
  const nora = await household.member('nora');
  await tap(nora, 'Bakery');
  await shown(nora, '50%').waitFor();
  await nora.context().setOffline(true);
  await purchaseRow(nora, 'Whole Wheat Bread').getByLabel('More').click();
  await shown(nora, '60%').waitFor();
  await shown(nora, 'No connection. Your changes will be saved when you’re back online.').waitFor();
  const saved = answerTo(nora, 'updatePurchaseMutation');
  await nora.context().setOffline(false);
  await saved;
  await nora.reload();
  await tap(nora, 'Bakery');
  await shown(nora, '60%').waitFor();
});

test('a removal that can still be undone is sent before signing out', async () => {
  const nora = await household.member('nora');
  await tap(nora, 'Bakery');
  await purchaseRow(nora, 'Whole Wheat Bread').getByText('REMOVE').dblclick({ delay: 60 });
  // The second click must not press this button, which has taken the place of "REMOVE".
  await shown(nora, 'Shopping List').waitFor();
  await signOut(nora);

  await signIn(nora, 'nora@larderix.example');
  await nora.getByPlaceholder('Search your pantry').fill('whole wheat bread');
  await nora.keyboard.press('Enter');
  await nora.getByText(/^There aren't any items/).waitFor();
});
