/*
 * Checks which differences between two versions of a purchase count as a change: other values and
 * a vanished record do, new objects and functions don't.
 */
import { hasChanged } from './hasChanged';

const bought = { status: 'IN_STOCK', frozen: false, product: { id: '1' }, onOpen: () => {} };

test.each([
  ['the same fields, read again', { ...bought, product: { id: '1' }, onOpen: () => {} }, false],
  ['another value', { ...bought, frozen: true }, true],
  ['a value that wasn’t known', { ...bought, price: 1 }, true],
  ['a record that is gone', { ...bought, product: null }, true],
])('%s: %s', (_, after, expected) => {
  expect(hasChanged<object>(bought, after)).toBe(expected);
});
