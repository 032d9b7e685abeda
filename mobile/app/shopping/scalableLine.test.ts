import { getIngredientUnitQuantityString } from '../core/amounts/ingredientAmounts';
import { toScalableLine } from './scalableLine';

test.each([
  ['1 can', 'can', 1, { name: 'can', pluralName: 'cans' }, '1 1/2 cans'],
  ['2 cups, bought in bags', 'cups', 2, { name: 'bag', pluralName: 'bags' }, '3 cups'],
])('one and a half times %s', (_, unitName, imperialUnitQuantity, unit, expected) => {
  const line = toScalableLine({ recipeIngredient: { unitName, imperialUnitQuantity }, unit });
  expect(line && getIngredientUnitQuantityString(line, 1.5)).toBe(expected);
});
