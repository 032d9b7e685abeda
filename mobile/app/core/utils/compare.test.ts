import { hasChanged, shallowCompareNoFunc } from './compare';

const draw = () => undefined;

test.each([
  ['the same values and a new function', { title: 'Milk', draw: () => 1 }, {}, false],
  ['another value', { title: 'Oat milk', draw }, {}, true],
  ['as many elements', { items: [3] }, { propsForSizeCheck: ['items'] }, false],
  ['one element more', { items: [1, 2] }, { propsForSizeCheck: ['items'] }, true],
] as const)('%s', (_, next, sizeCheck, drawsAgain) => {
  const current: Record<string, unknown> = { title: 'Milk', items: [1], draw };
  expect(shallowCompareNoFunc({ next, current, ...sizeCheck })).toBe(drawsAgain);
});

test('only the given paths are compared, and missing objects on the way are allowed', () => {
  const bought = { purchase: { node: { status: 'IN_STOCK', price: 1 } } };
  const used = { purchase: { node: { status: 'CONSUMED', price: 1 } } };
  expect(hasChanged(bought, used, ['purchase.node.price'])).toBe(false);
  expect(hasChanged(bought, used, ['purchase.node.price', 'purchase.node.status'])).toBe(true);
  expect(hasChanged(bought, { purchase: null }, ['purchase.node.status'])).toBe(true);
});
