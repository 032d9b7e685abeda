import type { ShoppingListNode } from '../shoppingList/catalog/shoppingListCatalog';
import { getChosenRecipeIngredientIds, getTransformedPayload } from './planShoppingList';

type Food = { line?: string; product?: string; food?: string; grams?: number };

const item = ({ line, product, food, grams }: Food) => ({
  node: {
    id: line ?? product,
    itemType: line ? 'RECIPE' : 'PRODUCT',
    quantityInGramsOrMl: grams,
    group: food ? { id: food } : null,
    coreIngredient: food ? { id: food, defaultUnit: { name: 'gram' } } : null,
    recipeIngredient: line ? { id: line } : null,
    product: product ? { id: product } : null,
  },
});
const list = (...food: Food[]) =>
  ({ shoppinglistitemSet: { edges: food.map(item) } }) as unknown as ShoppingListNode;

const FLOUR = [
  { line: '1', food: 'flour', grams: 100 },
  { line: '2', food: 'salt', grams: 5 },
  { line: '3', food: 'flour', grams: 50 },
  { line: '4' },
  { product: '8', food: 'flour', grams: 1000 },
  { product: '9' },
];

test('each food has one row, which also contains products of this food', () => {
  const { rows, products } = getTransformedPayload(list(...FLOUR));
  expect(
    rows.map(({ node: { groupInfo } }) => [
      groupInfo.recipeIngredientIds,
      groupInfo.totalGramsOrMl,
    ]),
  ).toEqual([
    [['1', '3'], 1150],
    [['2'], 5],
    [['4'], 0],
  ]);
  expect(products).toEqual([{ id: '9' }]);
});

test('choosing a row chooses all its items', () => {
  const { rows } = getTransformedPayload(list(...FLOUR));
  const choice = { selectedRecipeIngredientIds: new Set(['4', '1']) };
  expect(getChosenRecipeIngredientIds(choice, rows)).toEqual(['1', '3', '4']);
});

test('a list that hasn’t been loaded needs nothing', () => {
  expect(getTransformedPayload(undefined)).toEqual({ rows: [], products: [] });
});
