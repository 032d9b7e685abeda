import { logError } from '../core/logging/log';
import { getRecipeIngredientsForHousehold } from './recipeIngredients';

jest.mock('../core/logging/log', () => ({ logError: jest.fn() }));
jest.mock('../core/store/appStore', () => ({
  appStore: {
    getState: () => ({
      household: {
        householdCoreIngredientsById: {
          salt: { node: { purchase: { id: '1' } } },
          flour: { node: { purchase: { id: '2' } } },
          milk: { node: { purchase: null } },
        },
      },
    }),
  },
}));

type Line = [text: string, ingredient: string | null, quantity?: number, grams?: number];

const recipe = (lines: Line[]) => ({
  recipeingredientSet: {
    edges: lines.map(([text, ingredient, quantity, grams], index) => ({
      node: {
        id: `${index}`,
        rawIngredientString: text,
        coreIngredient: ingredient ? { id: ingredient } : null,
        imperialUnitQuantity: quantity,
        quantityInGramsOrMl: grams,
      },
    })),
  },
});

test.each<[string, Line[], unknown[][]]>([
  [
    'by what the household holds, the most first',
    [
      ['1 tsp salt', 'salt', 1, 6],
      ['2 cups flour', 'flour', 2, 240],
      ['1 cup milk', 'milk', 1, 240],
      ['3 eggs', 'egg', 3, 150],
      ['love', null],
    ],
    [['love'], ['1 cup milk', '3 eggs'], ['2 cups flour', '1 tsp salt']],
  ],
  [
    'a line that is there twice counts once',
    [
      ['2 cups flour', 'flour', 2, 240],
      ['2 cups flour', 'flour', 2, 240],
      ['1 cup flour', 'flour', 1, 120],
    ],
    [[], [], ['2 cups flour', '1 cup flour']],
  ],
  [
    'salt to taste is no second salt',
    [
      ['salt to taste', 'salt'],
      ['1 tsp salt', 'salt', 1, 6],
    ],
    [[], [], ['1 tsp salt']],
  ],
  [
    'of two lines without amounts the first stays',
    [
      ['salt to taste', 'salt'],
      ['salt for the water', 'salt'],
    ],
    [[], [], ['salt to taste']],
  ],
])('%s', (_, lines, expected) => {
  const { unknownIngredients, missingIngredients, availableIngredients } =
    getRecipeIngredientsForHousehold(recipe(lines));
  const groups = [unknownIngredients, missingIngredients, availableIngredients];
  expect(groups.map(group => group.map(({ node }) => node.rawIngredientString))).toEqual(expected);
});

test('a recipe without its ingredients is reported and shows none', () => {
  expect(getRecipeIngredientsForHousehold({ recipeingredientSet: null })).toEqual({
    unknownIngredients: [],
    missingIngredients: [],
    availableIngredients: [],
  });
  expect(logError).toHaveBeenCalledTimes(1);
});
