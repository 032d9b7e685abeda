import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import { signIn, signOut, tap } from './steps.ts';

const household = await Household.open();

const waitFor = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).last().waitFor();
const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
const more = (page: Page) => button(page, 'More').last().click();

async function openMilk(page: Page) {
  await tap(page, 'Dairy');
  await tap(page, 'Whole Milk');
  await waitFor(page, 'Product Details');
}

test('Nora changes her milk in every way, and Sam sees it', async () => {
  const [nora, sam] = [await household.member('nora'), await household.member('sam')];
  await openMilk(sam);
  await openMilk(nora);

  await more(nora);
  await more(nora);
  await waitFor(sam, '70%');

  const nextYear = new Date().getFullYear() + 1;
  await tap(nora, 'EDIT EXP. DATE');
  await nora.getByLabel('Year').press('ArrowDown');
  await nora.waitForTimeout(500);
  await tap(nora, 'Confirm');
  await sam.getByText(new RegExp(`^Expires on .*${nextYear}$`)).waitFor();

  await nora.getByRole('switch', { name: 'Frozen' }).click();
  await waitFor(sam, 'FROZEN');

  await tap(nora, 'Remove');
  await waitFor(sam, 'CONSUMED');
  await tap(nora, 'UNDO');
  await waitFor(sam, 'QUANTITY');
  await waitFor(nora, 'QUANTITY');

  await tap(nora, 'DAIRY');
  await nora.getByRole('checkbox', { name: 'Snacks' }).click();
  await tap(nora, 'Done');
  await button(nora, 'Close').last().click();
  await button(nora, 'Back').last().click();
  await tap(nora, 'Snacks');
  await waitFor(nora, 'Whole Milk');
});

test('without a network the stored quantity comes back', async () => {
  const nora = await household.member('nora');
  await tap(nora, 'Bakery');
  await waitFor(nora, '50%');
  await nora.context().setOffline(true);
  await button(nora, 'More').first().click();
  await waitFor(nora, '60%');
  await waitFor(nora, 'Lost network connection. Please, try again later.');
  await waitFor(nora, '50%');
});

test('what can still be undone is done before signing out', async () => {
  const nora = await household.member('nora');
  await tap(nora, 'Bakery');
  await waitFor(nora, 'Whole Wheat Bread');
  await nora.getByRole('button', { name: 'REMOVE' }).first().click();
  await signOut(nora);

  await signIn(nora, 'nora@larderix.example');
  await nora.getByPlaceholder('Search your pantry').fill('bread');
  await nora.keyboard.press('Enter');
  await nora.getByText(/^There aren't any items/).waitFor();
});
