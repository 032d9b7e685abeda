import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { addRow, all, changeRow, column, run } from '../core/database/database.ts';
import { ask, signIn } from '../core/testing/testing.ts';
import { listedFor } from './productAccess.ts';

const [nora, grace] = [
  userByEmail('nora@larderix.example') ?? assert.fail(),
  userByEmail('grace@larderix.example') ?? assert.fail(),
];
const norasToken = await signIn('Nora');

async function found(searchTerm: string) {
  const { data } = await ask<{ allProducts: { edges: { node: { id: string } }[] } }>(
    norasToken,
    'query ($searchTerm: String) { allProducts(searchTerm: $searchTerm, first: 50) { edges { node { id } } } }',
    { searchTerm },
  );
  return data.allProducts.edges.map(({ node }) => Number(node.id));
}

test('no search reads the products of strangers, whatever becomes of them', () => {
  const indexed = () =>
    column<number>("SELECT rowid FROM productWords WHERE productWords MATCH 'quokka*'");
  const ofGrace = addRow('products', { productName: 'Quokka Crisps', publishedById: grace.id });
  const lookedUp = addRow('products', { productName: 'Quokka Bar', isLookedUp: true });
  const forAll = addRow('products', { productName: 'Quokka Cookies' });
  assert.deepEqual(indexed(), [forAll]);
  changeRow('products', ofGrace, { productName: 'Quokka Chips', publishedById: nora.id });
  changeRow('products', lookedUp, { brand: 'Quokka' });
  assert.deepEqual(indexed(), [forAll]);
  changeRow('products', forAll, { publishedById: grace.id });
  assert.deepEqual(indexed(), []);
  run('DELETE FROM products WHERE id IN ?', [ofGrace, lookedUp, forAll]);
  run("INSERT INTO productWords (productWords, rank) VALUES ('integrity-check', 1)");
});

test('no search reads what strangers have looked up by a barcode', () => {
  const steps = all<{ detail: string }>`
    EXPLAIN QUERY PLAN SELECT id FROM products WHERE ${listedFor(nora)}`;
  assert.ok(steps.some(({ detail }) => detail.includes('productsForAllByPublisher')));
});

test('a household finds its own products by the same words as those for everybody', async () => {
  for (const [productName, brand, finds, misses] of [
    ['Crème Zélande', null, ['creme zelande', 'CRÈME ZÉL', 'zelandes'], ['reme zelande']],
    [
      'Zapples & Zears',
      'Zorchard',
      ['zears zapple', 'zorch zears'],
      ['zearsz', 'zear zorchards x'],
    ],
    ['Z&Z’s Zeanuts', null, ['z&z', 'zeanut'], ['zz']],
    ['Zerries', 'Zerry Hill', ['zerry', 'zerries'], ['zerriest']],
    ['Йогурт Зимний', null, ['йогурт', 'ЗИМ'], ['огурт']],
    ['김치 젤리', null, ['김치', '젤'], ['치']],
  ] as const) {
    const both = [null, nora.id].map(publishedById =>
      addRow('products', { productName, brand, publishedById }),
    );
    const foundOfBoth = async (text: string) =>
      (await found(text)).filter(id => both.includes(id)).sort((a, b) => a - b);
    for (const text of finds) assert.deepEqual(await foundOfBoth(text), both, text);
    for (const text of misses) assert.deepEqual(await foundOfBoth(text), [], text);
  }
});
