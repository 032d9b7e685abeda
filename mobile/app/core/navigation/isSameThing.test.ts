import { isSameThing } from './isSameThing';

const apples = { product: { id: '7', productName: 'Apples' } };

test.each([
  [
    'a renamed record',
    { recipe: { id: '1', title: 'Pie' } },
    { recipe: { id: '1', title: 'Tart' } },
    true,
  ],
  ['another record', { recipe: { id: '1' } }, { recipe: { id: '2' } }, false],
  ['another record, deeper inside', { node: apples }, { node: { product: { id: '8' } } }, false],
  ['a record of another kind', { productId: '7' }, { recipeId: '7' }, false],
  ['another category', { title: 'Milk' }, { title: 'Bread' }, false],
  ['the same, with other options', { cartId: '3', autoFocus: true }, { cartId: '3', at: 2 }, true],
  ['nothing in particular', { recipe: { id: '1' } }, undefined, true],
])('%s', (_, one, other, isSame) => {
  expect(isSameThing(one, other)).toBe(isSame);
  expect(isSameThing(other, one)).toBe(isSame);
});
