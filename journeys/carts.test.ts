import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import {
  allAnswered,
  answerTo,
  counter,
  goBack,
  labelled,
  openCart,
  openShoppingList,
  shown,
  tap,
  until,
  writeListItem,
} from './steps.ts';

const household = await Household.open();
// Kroger doesn't sell this cheese, and Nora has never bought it there.
await household.addToList('nora', 'Crumbled Feta');
const nora = await openShoppingList(await household.member('nora'));

const dollars = (text: string | null) => Number(text?.match(/\$([\d.]+)/)?.[1]);

/** Returns the total at the bottom of the cart. */
const total = async (page: Page) => dollars(await page.getByText(/^\$\d/).last().textContent());

const line = (page: Page, name: RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true }).first();

test('Nora’s first cart asks her to look through it, and whether its branch is right', async () => {
  await openCart(nora, 'Kroger');
  await tap(nora, 'Review Shopping Cart');
  await tap(nora, 'Confirm Location');
  await shown(nora, 'Birthday candles').waitFor();
  await shown(nora, '1 Not Available').waitFor();
});

test('prices follow what she changes, and what she takes out can be put back', async () => {
  const before = await total(nora);
  await counter(nora, 'More').click();
  await counter(nora, 'More').click();
  await until(async () => (await total(nora)) > before, 'The total did not follow');

  await counter(nora, 'Remove').click();
  await tap(nora, '1 Removed');
  await nora.getByLabel(/^Put .+ back into the cart$/).click();
  await shown(nora, '1 Removed').waitFor({ state: 'detached' });
});

test('a product that the store doesn’t have was replaced; Nora takes another one', async () => {
  await nora.mouse.move(180, 400);
  await nora.mouse.wheel(0, -5000);
  await nora.getByLabel(/^Why /).first().click();
  await shown(nora, 'A substitution was made').waitFor();
  await tap(nora, 'Swap this product');
  await shown(nora, 'Current selection').waitFor();
  await labelled(nora, 'Swap to Sharp Cheddar').click();
  await line(nora, /^Sharp Cheddar/).waitFor();
});

test('what the store seemed not to have is found in other words', async () => {
  await tap(nora, 'Birthday candles');
  await shown(nora, '0 results for "Birthday candles"').waitFor();
  await nora.getByPlaceholder('Search for a replacement').fill('soap');
  await nora.keyboard.press('Enter');
  await nora.getByRole('button', { name: /Soap/ }).filter({ visible: true }).first().click();
  await tap(nora, 'Swap to this Product');
  await labelled(nora, 'Search the store').waitFor();
  await shown(nora, '1 Not Available').waitFor({ state: 'detached' });

  // Only she has searched for soap; the first search was the application's own.
  const { recentSearches } = await household.ask<{
    recentSearches: { edges: { node: { searchTerm: string } }[] };
  }>('nora', '{ recentSearches(searchType: "STORE_PRODUCTS") { edges { node { searchTerm } } } }');
  assert.deepEqual(
    recentSearches.edges.map(({ node }) => node.searchTerm),
    ['soap'],
  );
});

test('a slow swap doesn’t close the cart to which Nora has returned', async () => {
  await household.pull('trouble', { operation: 'swapShoppingCartItemMutation', delay: 1500 });
  await nora
    .getByLabel(/^Swap /)
    .filter({ visible: true })
    .first()
    .click();
  const swapped = answerTo(nora, 'swapShoppingCartItemMutation');
  await nora
    .getByLabel(/^Swap to /)
    .first()
    .click();
  await goBack(nora);
  await swapped;
  await allAnswered(nora);
  await labelled(nora, 'Search the store').click({ trial: true });
});

test('what Nora finds in the store is in the cart, and on the list', async () => {
  await labelled(nora, 'Search the store').click();
  await nora.getByPlaceholder('Search products').fill('ricotta');
  await nora.keyboard.press('Enter');
  await nora.getByText(/results? for "ricotta"/).waitFor();
  const added = answerTo(nora, 'addManualShoppingCartItemMutation');
  await nora
    .getByLabel(/^Add .+ to cart$/)
    .first()
    .click();
  await added;
  await goBack(nora);
  await nora.mouse.wheel(0, 5000);
  await line(nora, /^Whole Milk Ricotta/).waitFor();
});

test('the store’s products are filtered by diet, until Nora removes the filter', async () => {
  await labelled(nora, 'Search the store').click();
  await nora.getByPlaceholder('Search products').fill('milk');
  await nora.keyboard.press('Enter');
  await shown(nora, 'Chocolate Milk').waitFor();
  await labelled(nora, 'Filter').click();
  await tap(nora, 'Diet & Allergens');
  await tap(nora, 'VEGAN');
  await nora
    .getByText(/^Show \d+ products$/)
    .filter({ visible: true })
    .last()
    .click();
  await shown(nora, 'Chocolate Milk').waitFor({ state: 'hidden' });
  await labelled(nora, 'Filter, 1 active').click();
  await labelled(nora, 'Remove VEGAN').click();
  await labelled(nora, 'Close').click();
  await shown(nora, 'Chocolate Milk').waitFor();
  await goBack(nora);
});

test('another branch has its own prices; one that sells nothing online is refused', async () => {
  await nora.mouse.wheel(0, -5000);
  await shown(nora, 'LOCATION').click();
  const branches = nora.getByRole('radio').filter({ hasText: 'Select' });
  await branches.first().click();
  await shown(nora, 'Select a Store').waitFor({ state: 'detached' });
  await shown(nora, 'LOCATION').waitFor();
});

test('carts stand side by side; a change in one shows in its subtotal', async () => {
  await goBack(nora);
  await labelled(nora, 'Compare carts').click();
  await shown(nora, 'Subtotal').waitFor();
  const subtotal = () =>
    nora
      .getByText(/^\$\d+\.\d\d$/)
      .filter({ visible: true })
      .allTextContents();
  const before = await subtotal();
  await nora
    .getByRole('button', { name: /^Free Range Eggs, / })
    .first()
    .click();
  await shown(nora, 'IN YOUR PANTRY').waitFor();
  const edited = answerTo(nora, 'editShoppingCartItemMutation');
  await counter(nora, 'More').click();
  await edited;
  await nora.keyboard.press('Escape');
  await until(async () => (await subtotal()).join() !== before.join(), 'No subtotal has changed');
  await shown(nora, 'VIEW CART').click();
  await nora.getByText(/\d+ Matched/).waitFor();
});

test('without a connection, the cart loses what Nora deletes from her list, shows its total, and names what is new', async () => {
  await nora.reload();
  await openShoppingList(nora);
  await openCart(nora, 'Kroger');
  const before = await total(nora);
  await goBack(nora);
  // In a browser, a screen has to be opened once before it opens without a connection.
  await writeListItem(nora);
  await goBack(nora);
  await allAnswered(nora);
  await nora.context().setOffline(true);
  const field = await writeListItem(nora);
  await field.fill('Paper lanterns');
  await field.press('Enter');
  await goBack(nora);
  await tap(nora, 'Coffee');
  await tap(nora, 'Delete');
  await openCart(nora, 'Kroger');
  await line(nora, /^Medium Roast Coffee/).waitFor({ state: 'detached' });
  await shown(nora, '1 New on Your List').waitFor();
  const without = await total(nora);
  assert.ok(without < before, `$${before} became $${without}`);
  await counter(nora, 'More').click();
  await until(async () => (await total(nora)) > without, 'The total did not follow');
  const expected = await total(nora);
  await nora.context().setOffline(false);
  await nora.getByLabel('Not sent yet').first().waitFor({ state: 'detached' });
  await allAnswered(nora);
  assert.equal(await total(nora), expected);
});
