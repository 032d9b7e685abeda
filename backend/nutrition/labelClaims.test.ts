import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ask, signIn } from '../core/testing/testing.ts';
import { CERTIFICATIONS, NUTRIENT_CLAIMS } from '../schema/words.ts';

const nora = await signIn('Nora');
const { data } = await ask<{ shoppingCarts: { edges: { node: { id: string } }[] } }>(
  nora,
  '{ shoppingCarts { edges { node { id } } } }',
);
const cartId = data.shoppingCarts.edges[0].node.id;

async function find(searchQuery: string, claims: string[]) {
  const of = (known: readonly string[]) =>
    JSON.stringify(claims.filter(claim => known.includes(claim)));
  const answer = await ask<{
    shoppingCartSwappableProducts: { edges: { node: { productName: string } }[] };
  }>(
    nora,
    `{ shoppingCartSwappableProducts(cartId: ${cartId}, searchQuery: "${searchQuery}",
      nutrientContentFilters: ${of(NUTRIENT_CLAIMS)}, otherCertificationsFilters: ${of(CERTIFICATIONS)}) {
      edges { node { productName } } } }`,
  );
  return answer.data.shoppingCartSwappableProducts.edges.map(({ node }) => node.productName);
}

test('a store’s products are filtered by what their data confirm', async () => {
  const cases: [search: string, claims: string[], kept: string, leftOut: string][] = [
    ['beans', ['Good Source of Fiber'], 'Black Beans', 'French Green Beans'],
    ['yogurt', ['Good Source of Protein', 'Low Sugar'], 'Plain Greek Yogurt', 'Strawberry Yogurt'],
    ['broth', ['Low Sodium'], 'Low Sodium Chicken Broth', 'Garden Vegetable Broth'],
    ['penne spaghetti pasta', ['Whole Grain'], 'Whole Grain Penne', 'Spaghetti'],
    ['cream', ['Sugar Free'], 'Heavy Whipping Cream', 'Original Sour Cream'],
    ['potatoes', ['Organic', 'Healthy'], 'Organic Sweet Potatoes', 'Yukon Gold Potatoes'],
    ['ground beef', ['Grass Fed'], 'Grass Fed Ground Beef', 'Lean Ground Turkey'],
    ['chicken', ['Low Fat'], 'Boneless Chicken Breast', 'Skinless Chicken Thighs'],
  ];
  for (const [search, claims, kept, leftOut] of cases) {
    const [all, filtered] = [await find(search, []), await find(search, claims)];
    assert.ok(all.includes(leftOut), `${search}: ${all}`);
    assert.ok(filtered.includes(kept), `${claims}: ${filtered}`);
    assert.ok(!filtered.includes(leftOut), `${claims}: ${filtered}`);
  }
});
