import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ask } from '../core/testing/testing.ts';
import { type Connection, nodes, nora, search, titles } from './testing.ts';

test('each filter leaves out the recipes that don’t fit it', async () => {
  const cases: [filters: string, kept: string, leftOut: string][] = [
    ['searchTerm: "tikka mas"', 'Chicken Tikka Masala', 'Chana Masala'],
    ['searchTerm: "curries shrimps"', 'Thai Red Curry with Shrimp', 'Chana Masala'],
    ['maxTime: 16', 'Avocado Toast with Seven-Minute Eggs', 'Spaghetti al Pomodoro'],
    ['minTime: 0, maxTime: 90', 'Lasagna for a Crowd', ''],
    ['maxTime: 121', 'Chicken Tikka Masala', 'Lasagna for a Crowd'],
    ['maxIngredients: 5, minIngredients: 1', 'Mango Lassi', 'Guacamole'],
    ['minPrice: 5, maxPrice: 20', 'Garlic Butter Steak with Asparagus', 'Guacamole'],
    [
      'courseFilters: ["Soups"], dietFilters: ["Vegan", "Whole 30"]',
      'Roasted Tomato Soup with Basil',
      'Andalusian Gazpacho',
    ],
    ['allergyFilters: ["Peanuts"]', 'Bibimbap', 'Pad Thai with Crispy Tofu'],
    ['ingredientFilters: ["garlic", "rice"]', 'Bibimbap', 'Silky Hummus'],
    ['ingredientFilters: ["beef"]', 'Smash Burgers', 'French Onion Soup'],
    ['ingredientFilters: ["tomatoes"]', 'Spaghetti al Pomodoro', 'Silky Hummus'],
    ['dislikedIngredientsFilters: ["cilantro"]', 'Silky Hummus', 'Guacamole'],
    ['createdImportedFilter: true', '', 'Guacamole'],
  ];
  for (const [filters, kept, leftOut] of cases) {
    const found = await titles(`first: 100, ${filters}`);
    assert.ok(!kept || found.includes(kept), `${filters} loses ${kept}`);
    assert.ok(!found.includes(leftOut), `${filters} keeps ${leftOut}`);
  }
});

test('the pages of a search are complete in every order', async () => {
  for (const order of ['null', '"Newest"', '"Top Rated"', '"Most Popular"']) {
    const ids: string[] = [];
    for (let after = '', more = true; more; ) {
      const page = await search(`first: 20, sortBy: ${order}, after: "${after}"`);
      ids.push(...nodes(page).map(({ id }) => id));
      ({ endCursor: after, hasNextPage: more } = page.pageInfo);
    }
    assert.equal(ids.length, new Set(ids).size);
    assert.equal(ids.length, (await search('first: 1')).totalCount);
  }
});

test('"Cook now" finds recipes that the pantry covers, with substitutes only if the household accepts them', async () => {
  const spaghetti = 'Spaghetti al Pomodoro';
  assert.ok((await titles('cookNowFilter: true')).includes(spaghetti));
  const { data } = await ask<{ householdPurchases: Connection<{ id: string }> }>(
    nora,
    '{ householdPurchases(searchTerm: "spaghetti") { edges { node { id } } } }',
  );
  const bought = nodes(data.householdPurchases).map(({ id }) => id);
  const setStatus = (status: string) =>
    ask(
      nora,
      `mutation { updatePurchase(purchaseList: [${bought}], status: "${status}") { message } }`,
    );
  await setStatus('Consumed');
  assert.ok(!(await titles('cookNowFilter: true')).includes(spaghetti));
  await setStatus('In Stock');
  assert.ok((await titles('cookNowFilter: true')).includes(spaghetti));
});
