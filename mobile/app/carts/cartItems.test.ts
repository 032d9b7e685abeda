import {
  type CartItemEdge,
  getSlItemFormattedQuantity,
  getSlItemName,
  getSubstitutedProduct,
  withSlItemUnitForCartItems,
} from './cartItems';

const milliliter = { name: 'milliliter', unitType: 'VOLUME' };
const gram = { name: 'gram', unitType: 'MASS' };

type CartItem = CartItemEdge['node'];
type LinkedItem = NonNullable<CartItem['shoppingCartItemShoppingListItems']>['edges'][0]['node'];

const cartItem = (node: CartItem, ...linked: LinkedItem[]): CartItemEdge => ({
  node: { ...node, shoppingCartItemShoppingListItems: { edges: linked.map(node => ({ node })) } },
});

test('a cart line shows the list items for which it is bought', () => {
  const group = { coreIngredient: { id: '5', name: 'green OLIVES' } };
  const olives = cartItem({}, { group, quantityInGramsOrMl: 500 }, { quantityInGramsOrMl: 407 });
  expect(getSlItemName(olives)).toBe('Green olives');
  expect(getSlItemFormattedQuantity(olives)).toBe(' - 2 lbs');

  const cola = { id: '1', defaultUnit: { unitType: 'VOLUME' } };
  const typed = cartItem({ product: cola }, { title: 'diet coke', quantityInGramsOrMl: 355 });
  expect(getSlItemFormattedQuantity(typed)).toBe(' - 12.0 fl oz');

  const unlinked = { node: {} };
  expect(getSlItemName(unlinked)).toBe('');
  expect(getSlItemFormattedQuantity(unlinked)).toBe('');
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
  expect([productWeight?.replaceAll('\u00a0', ' '), pricePerUnit]).toEqual([size, price]);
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
