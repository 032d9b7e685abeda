import { client } from '../graphql/client';
import {
  type CartItemEdge,
  getShoppingListItemQuantity,
  getSlItemCoreIngredientIdOrTitle,
  getSlItemFormattedQuantity,
  getSlItemName,
  getSubstitutedProduct,
  groupSlItems,
  type SlItemEdge,
  withSlItemUnitForCartItems,
} from './listItems';

const cup = { name: 'cup', pluralName: 'cups', unitType: 'VOLUME' };
const milliliter = { name: 'milliliter', unitType: 'VOLUME' };
const gram = { name: 'gram', unitType: 'MASS' };
const milkGroup = { id: '9', quantityInGramsOrMl: 709.76, coreIngredient: { name: 'milk' } };

const item = (node: Partial<SlItemEdge['node']>): SlItemEdge => ({ node: { id: '17', ...node } });
const milk = (id: string, quantity: number, quantityInGramsOrMl: number) =>
  item({
    id,
    quantity,
    quantityInGramsOrMl,
    unit: cup,
    group: milkGroup,
    coreIngredient: { defaultUnit: milliliter },
    category: { parent: { name: 'Dairy' } },
  });

test('items of one ingredient become one row; rows stand in the order they came in', () => {
  const grouped = groupSlItems([item({ id: '17' }), milk('1', 2, 473.17), milk('2', 1, 236.59)]);
  groupSlItems([item({ id: '3' })], grouped);
  expect([...grouped.ingredients.keys()]).toEqual(['i17', '9', 'i3']);
  expect(grouped.ingredients.get('9')).toMatchObject({
    items: [{ node: { id: '1' } }, { node: { id: '2' } }],
    unit: 'milliliter',
    totalGramsOrMl: 709.76,
    groupName: 'milk',
  });
  expect(grouped.categoryName).toBe('Dairy');
});

const cans = { quantity: 1, unit: { name: 'can', pluralName: 'cans' }, group: { id: '4' } };

test.each([
  [
    'two items of milk',
    [milk('1', 2, 473), milk('2', 1, 237)],
    '24 fluid ounces',
    '709 3/4 milliliters',
  ],
  ['one item of milk', [milk('1', 2, 473)], '2 cups', '470 milliliters'],
  ['one cup of it', [milk('1', 1, 237)], '1 cup', '240 milliliters'],
  ['no quantity', [item({})], '-', '-'],
  ['a bare number', [item({ quantity: 3 })], '3', '3'],
  ['items without a total', [item(cans), item({ ...cans, id: '18' })], '1 can', '1 can'],
  ['one item without a weight', [item({ ...cans, quantity: 2 })], '2 cans', '2 cans'],
])('%s', (_, edges, customary, metric) => {
  const [entry] = groupSlItems(edges).ingredients.values();
  const user = jest.spyOn(client, 'readQuery');
  user.mockReturnValue({ me: { userSetting: { unitSystem: 'CUSTOMARY' } } });
  expect(getShoppingListItemQuantity(entry)).toBe(customary);
  user.mockReturnValue({ me: { userSetting: { unitSystem: 'METRIC' } } });
  expect(getShoppingListItemQuantity(entry)).toBe(metric);
});

type CartItem = CartItemEdge['node'];
type LinkedItem = NonNullable<CartItem['shoppingCartItemShoppingListItems']>['edges'][0]['node'];

const cartItem = (node: CartItem, ...linked: LinkedItem[]): CartItemEdge => ({
  node: { ...node, shoppingCartItemShoppingListItems: { edges: linked.map(node => ({ node })) } },
});

test('a cart line tells the list items that it fills', () => {
  const group = { coreIngredient: { id: '5', name: 'green OLIVES' } };
  const olives = cartItem({}, { group, quantityInGramsOrMl: 500 }, { quantityInGramsOrMl: 407 });
  expect(getSlItemName(olives)).toBe('Green olives');
  expect(getSlItemFormattedQuantity(olives)).toBe(' - 2 lbs');
  expect(getSlItemCoreIngredientIdOrTitle(olives)).toBe('5');

  const unlinked = { node: {} };
  expect(getSlItemName(unlinked)).toBe('');
  expect(getSlItemFormattedQuantity(unlinked)).toBe('');
  expect(getSlItemCoreIngredientIdOrTitle(unlinked)).toBeUndefined();
});

test.each([
  ['two packages', { price: 7.98, quantity: 2 }, 680, gram, '24 oz', '$0.17/oz'],
  ['without a price', { quantity: 1 }, 680, gram, '24 oz', undefined],
  ['too small to measure', { price: 1, quantity: 1 }, 1, milliliter, '0.0 fl oz', undefined],
  ['an empty package', { price: 1, quantity: 1 }, 0, gram, undefined, undefined],
  ['counted in cans', { price: 1, quantity: 1 }, 400, { name: 'can' }, undefined, undefined],
])('size and unit price: %s', (_, line, quantityInGramsOrMl, defaultUnit, size, price) => {
  const product = { id: '1', quantityInGramsOrMl, defaultUnit };
  const [{ productWeight, pricePerUnit }] = withSlItemUnitForCartItems([
    { node: { ...line, product } },
  ]);
  expect([productWeight, pricePerUnit]).toEqual([size, price]);
});

const inCart = { id: '1' };
const asked = { id: '2', default: false };

test.each([
  ['another product than asked for', { product: inCart }, [asked], asked],
  ['one of the products asked for', { product: inCart }, [asked, inCart], undefined],
  ['a product for a generic wish', { product: inCart }, [{ id: '2', default: true }], undefined],
  ['what the user swapped in', { product: inCart, swapped: true }, [asked], undefined],
  ['nothing', {}, [asked], undefined],
])('the cart holds %s', (_, line, wanted, substituted) => {
  const edge = cartItem(line, ...wanted.map(product => ({ product })));
  expect(getSubstitutedProduct(edge)).toBe(substituted);
});
