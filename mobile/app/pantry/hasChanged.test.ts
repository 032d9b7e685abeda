import { hasChanged } from './hasChanged';

test('only the given paths are compared, and missing objects on the way are allowed', () => {
  const bought = { purchase: { node: { status: 'IN_STOCK', price: 1 } } };
  const used = { purchase: { node: { status: 'CONSUMED', price: 1 } } };
  expect(hasChanged(bought, used, ['purchase.node.price'])).toBe(false);
  expect(hasChanged(bought, used, ['purchase.node.price', 'purchase.node.status'])).toBe(true);
  expect(hasChanged(bought, { purchase: null }, ['purchase.node.status'])).toBe(true);
});
