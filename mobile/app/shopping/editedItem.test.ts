import { toEdit } from './editedItem';

test.each([
  ['1,5', 1.5],
  ['2.5.1', 2.5],
  ['', 0],
])('of an item with the quantity "%s" only that is changed', (text, quantity) => {
  expect(toEdit({ quantity: text })).toEqual({ quantity });
});
