import { getIngredientUnitQuantityString } from '../core/user/ingredientAmounts';
import type { SelectableLine } from '../ingredients/sortIngredients';
import type { ShoppingListNode } from '../shoppingList/catalog/shoppingListCatalog';
import { getChosenFood, getTransformedPayload } from './planShoppingList';

type Food = {
  line?: string;
  product?: string;
  food?: string;
  grams?: number;
  amount?: [quantity: number, unit: string];
};

const item = ({ line, product, food, grams, amount: [quantity, unit] = [1, 'cup'] }: Food) => ({
  node: {
    id: line ?? product,
    itemType: line ? 'RECIPE' : 'PRODUCT',
    quantity,
    quantityInGramsOrMl: grams,
    group: food ? { id: food } : null,
    coreIngredient: food ? { id: food } : null,
    recipeIngredient: line ? { id: line, unitName: unit } : null,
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

test.each<[string, string, Food, Food]>([
  ['eggs are counted', '5', { amount: [3, ''], grams: 150 }, { amount: [2, ''], grams: 100 }],
  [
    'spices are spooned',
    '2 1/2 teaspoons',
    { amount: [0.5, 'teaspoons'], grams: 1 },
    { amount: [2, 'teaspoons'], grams: 4 },
  ],
  [
    'a pinch is added to the pounds',
    '1 1/2 pounds',
    { amount: [1, 'pinch'], grams: 0.3 },
    { amount: [1.5, 'pounds'], grams: 680 },
  ],
])('%s: %s', (_, text, ...lines) => {
  const [row]: SelectableLine[] = getTransformedPayload(
    list(...lines.map((line, index) => ({ line: `${index}`, food: 'same', ...line }))),
  ).rows;
  expect(getIngredientUnitQuantityString(row)).toBe(text);
});

test('choosing a row chooses all its items, also planned products of this food', () => {
  const { rows } = getTransformedPayload(list(...FLOUR));
  const choice = {
    selectedRecipeIngredientIds: new Set(['4', '1']),
    selectedProductIds: new Set(['9']),
  };
  expect(getChosenFood(choice, rows)).toEqual({
    recipeIngredientIds: ['1', '3', '4'],
    productIds: ['9', '8'],
  });
});

test('a list that hasn’t been loaded needs nothing', () => {
  expect(getTransformedPayload(undefined)).toEqual({ rows: [], products: [] });
});
