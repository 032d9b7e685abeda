import { getIngredientUnitQuantityString } from '../core/amounts/ingredientAmounts';
import type { SelectableLine } from '../ingredients/sortIngredients';
import type { ShoppingListNode } from '../shoppingList/catalog/shoppingListCatalog';
import { getChosenFood, getTransformedPayload } from './planShoppingList';

type Food = {
  line?: string;
  product?: string;
  food?: string;
  grams?: number;
  quantity?: number;
  unit?: string;
};

const item = ({ line, product, food, grams, quantity = 1, unit }: Food) => ({
  node: {
    id: line ?? product,
    itemType: line ? 'RECIPE' : 'PRODUCT',
    quantity,
    quantityInGramsOrMl: grams,
    unit: unit ? { name: unit, pluralName: `${unit}s`, unitType: 'VOLUME' } : null,
    group: food ? { id: food } : null,
    coreIngredient: food ? { id: food, defaultUnit: { name: 'gram', unitType: 'MASS' } } : null,
    recipeIngredient: line ? { id: line } : null,
    product: product ? { id: product } : null,
  },
});
const list = (...food: Food[]) =>
  ({ shoppinglistitemSet: { edges: food.map(item) } }) as unknown as ShoppingListNode;

const WEEK = [
  { line: '1', food: 'flour', grams: 125, unit: 'cup' },
  { line: '2', food: 'eggs', grams: 150, quantity: 3 },
  { line: '3', food: 'flour', grams: 125, unit: 'cup' },
  { line: '4', food: 'eggs', grams: 100, quantity: 2 },
  { line: '5', food: 'peanut butter', grams: 32, quantity: 2, unit: 'tablespoon' },
  { product: '8', food: 'peanut butter', quantity: 2 },
  { line: '6', quantity: 0 },
  { product: '9', food: 'crackers', quantity: 3 },
];

test('each food has one row, with the amount that the list will show', () => {
  const { rows, products } = getTransformedPayload(list(...WEEK));
  expect(rows.map(({ node }) => node.groupInfo.recipeIngredientIds)).toEqual([
    ['1', '3'],
    ['2', '4'],
    ['5'],
    ['6'],
  ]);
  expect(rows.map((row: SelectableLine) => getIngredientUnitQuantityString(row))).toEqual([
    '8 3/4 ounces',
    '5',
    '1 1/8 ounces + 2 packages',
    '',
  ]);
  expect(products).toEqual([{ id: '9', amount: '3' }]);
});

test('choosing a row chooses all its items, also planned products of this food', () => {
  const { rows } = getTransformedPayload(list(...WEEK));
  const choice = {
    selectedRecipeIngredientIds: new Set(['5', '1']),
    selectedProductIds: new Set(['9']),
  };
  expect(getChosenFood(choice, rows)).toEqual({
    recipeIngredientIds: ['1', '3', '5'],
    productIds: ['9', '8'],
  });
});

test('a list that hasn’t been loaded needs nothing', () => {
  expect(getTransformedPayload(undefined)).toEqual({ rows: [], products: [] });
});
