import type { ShoppingCartNode } from '../carts/catalog/cartsCatalog';
import { countInCart, sectionsOf } from './cartSections';
import { compareCarts } from './compareCarts';

type Line = {
  id: string;
  product?: { id: string; category?: { parent?: { id: string } } };
  fills?: { id: string; [fact: string]: unknown }[];
  inTheCart?: boolean;
  manuallyRemoved?: boolean;
  uncertain?: boolean;
};

const cart = (lines: Line[], facts = {}) =>
  ({
    id: '1',
    checkedOut: false,
    coveredItemIds: lines.flatMap(({ fills = [] }) => fills.map(({ id }) => id)),
    ...facts,
    shoppingcartitemSet: {
      edges: lines.map(({ fills = [], ...line }) => ({
        node: {
          inTheCart: true,
          product: { id: `product ${line.id}` },
          ...line,
          shoppingCartItemShoppingListItems: { edges: fills.map(node => ({ node })) },
        },
      })),
    },
  }) as unknown as ShoppingCartNode;

const item = (id: string, facts = {}) => ({
  node: { id, title: `item ${id}`, onTheList: true, completed: false, ...facts },
});

/** Returns a text such as "Matched: 1 2" for each section with rows. */
const shown = (shownCart: ShoppingCartNode, items: ReturnType<typeof item>[] = []) =>
  sectionsOf(shownCart, items)
    .filter(({ data }) => data.length > 0)
    .map(({ title, data }) => `${title}: ${data.map(({ id }) => id).join(' ')}`);

const asked = { id: 'asked', default: false };
const onShelf = (id: string) => ({ id: `on ${id}`, category: { parent: { id } } });

test.each([
  ['what the list asked for', { fills: [{ id: 'a', product: { id: 'product 1' } }] }, 'Matched: 1'],
  ['something else', { fills: [{ id: 'a', product: asked }] }, 'Substituted: 1'],
  [
    'something else that may be wrong',
    { uncertain: true, fills: [{ id: 'a', product: asked }] },
    'Uncertain (Review These): 1',
  ],
  ['what the user took out', { inTheCart: false, manuallyRemoved: true }, 'Removed: 1'],
  ['what the store took out', { inTheCart: false, manuallyRemoved: false }, undefined],
])('%s', (_, line, section) => {
  expect(shown(cart([{ id: '1', ...line }]))).toEqual(section ? [section] : []);
});

test('what the store doesn’t have is told from what was written since the cart was read', () => {
  const lines = [{ id: '1', inTheCart: false, manuallyRemoved: true, fills: [{ id: 'a' }] }];
  const missingItemIds = ['b', 'c', 'd', 'e', 'f', 'g'];
  const items = [
    item('a'),
    item('written since'),
    item('b'),
    item('c', { completed: true }),
    item('d', { onTheList: false }),
    item('e', { group: { id: '20' } }),
    item('f', { group: { id: '3' } }),
    item('g', { group: { id: '20' } }),
  ];
  const shownRows = (facts = {}) => shown(cart(lines, { missingItemIds, ...facts }), items);
  expect(shownRows()).toEqual([
    'Not Available: 3 20 ib',
    'New on Your List: iwritten since',
    'Removed: 1',
  ]);
  expect(shownRows({ checkedOut: true })).toEqual([]);
});

test('products of one category are grouped, and those without a category come last', () => {
  const lines = [
    { id: '2', product: onShelf('7') },
    { id: '3' },
    { id: '10', product: onShelf('9') },
    { id: '4', product: onShelf('7') },
  ];
  expect(shown(cart(lines))).toEqual(['Matched: 2 4 10 3']);
  expect(countInCart(cart(lines))).toBe(4);
});

test('two carts are compared by their foods', () => {
  const milk = { group: { id: '1', coreIngredient: { id: 'milk', name: 'milk' } } };
  const carts = [
    cart([
      { id: '1', fills: [{ id: 'a', ...milk }] },
      { id: '2', fills: [{ id: 'c', title: 'item c' }] },
    ]),
    cart([{ id: '3', fills: [{ id: 'b', ...milk }] }, { id: '4' }]),
  ].map(node => ({ node }));
  const items = [
    item('b', milk),
    item('a', milk),
    item('c'),
    item('d', { completed: true }),
    item('e'),
  ];
  const rows = compareCarts(carts, items as never);
  expect(rows.map(({ id, lines }) => [id, lines.map(line => line?.node.id)])).toEqual([
    ['a', ['1', '3']],
    ['c', ['2', undefined]],
    ['e', [undefined, undefined]],
  ]);
});
