import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { Household } from './household.ts';
import { answerTo, goBack, labelled, openRecipe, openTab, scrollTo, shown, tap } from './steps.ts';

const household = await Household.open();

/** Returns the row of an ingredient in the open recipe. */
async function ingredientRow(page: Page, name: string) {
  const row = page.getByRole('button', { name }).filter({ visible: true });
  await scrollTo(page, row);
  await row.scrollIntoViewIfNeeded();
  return row.last();
}

test('a product that is chosen for one recipe is taken in every other, also after a reload', async () => {
  const nora = await household.member('nora');
  await openRecipe(nora, 'Chicken Tikka Masala');
  await (await ingredientRow(nora, 'Crushed Tomatoes')).click();
  await nora.getByRole('radio', { name: 'Vine Tomatoes' }).click();
  const saved = answerTo(nora, 'setPreferredProductMutation');
  await tap(nora, 'Confirm Swap');
  await saved;
  await labelled(nora, 'Close').click();
  const first = await (await ingredientRow(nora, 'Crushed Tomatoes')).innerText();
  assert.match(first, /Close Match/);

  await nora.reload();
  await openRecipe(nora, 'Shakshuka with Feta and Soft Eggs');
  await (await ingredientRow(nora, 'Crushed Tomatoes')).click();
  await shown(nora, 'Pantry Match').waitFor();
  await shown(nora, 'Vine Tomatoes').waitFor();
});

test('a match in the directions can be reported as wrong for its step', async () => {
  const nora = await household.member('nora');
  await openRecipe(nora, 'Shakshuka with Feta and Soft Eggs');
  await nora.getByRole('tab', { name: 'Directions' }).last().click();
  await (await ingredientRow(nora, 'Crushed Tomatoes')).click();
  await tap(nora, 'Report a Problem');
  await shown(nora, "Doesn't match direction step").waitFor();
});

test("what a recipe lacks goes on the household's list, for as many as will eat", async () => {
  const [nora, sam] = await Promise.all([household.member('nora'), household.member('sam')]);
  await openTab(sam, 'SHOP');
  await openRecipe(nora, 'Chicken Tikka Masala');
  const add = nora.getByText('Add Missing Items to List').filter({ visible: true });
  await scrollTo(nora, add);
  await add.click();
  await labelled(nora, 'More').click();
  await shown(nora, 'SCALED 1.25X').waitFor();
  await nora.getByText('CHECK ALL').first().click();
  await tap(nora, 'Cream');
  await nora.getByText(/^Add \d+ ingredients to my Shopping List$/).click();
  // What isn't bought is probably at home, in the amount for all five.
  await shown(nora, 'Add Ingredients to Pantry').waitFor();
  await shown(nora, '1 cup').waitFor();
  await tap(nora, 'Continue without adding items');
  await nora.getByText('Chicken Tikka Masala was added to your shopping list').waitFor();
  await shown(nora, 'In Your Shopping Cart').waitFor();
  await scrollTo(sam, sam.getByText(/Garam Masala/i).filter({ visible: true }));
  const recipe = sam.getByRole('button', { name: /^Chicken Tikka Masala/ });
  await scrollTo(sam, recipe);
  await recipe.click();
  await shown(sam, '1 1/4 cans').waitFor();

  // The search for another product leads back to the sheet about what the cart has for the recipe.
  await (await ingredientRow(nora, 'Skinless Chicken Thighs')).click();
  await tap(nora, 'Search Kroger');
  const other = nora.getByLabel(/^Swap to /).first();
  const name = (await other.getAttribute('aria-label'))?.replace('Swap to ', '') ?? '';
  await other.click();
  const sheet = nora.getByRole('dialog').filter({ hasText: /Shopping At / });
  await sheet.getByText(name).first().waitFor();

  // All of these products were found by the application. She has searched for nothing.
  const { recentSearches } = await household.ask<{ recentSearches: { edges: unknown[] } }>(
    'nora',
    '{ recentSearches(searchType: "STORE_PRODUCTS") { edges { node { searchTerm } } } }',
  );
  assert.deepEqual(recentSearches.edges, []);

  // It closes when the household no longer needs the food.
  await household.ask(
    'sam',
    'mutation { checkUncheckShoppingListItems(checked: true, updateAll: true) { success } }',
  );
  await shown(nora, 'The item is no longer in your cart').waitFor();
  await nora.getByText(/^Shopping At /).waitFor({ state: 'detached' });
  await goBack(nora);
});
