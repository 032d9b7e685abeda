import type { FullCartEdge } from '../carts/catalog/cartsCatalog';
import { appStore } from '../core/store/appStore';
import type { HeldIngredients } from '../pantry/heldIngredients';
import type { Recipe } from '../recipes/catalog/recipesCatalog';
import { groupIngredients } from './ingredientGroups';

jest.mock('../core/store/appStore', () => ({ appStore: { getState: jest.fn() } }));

const entry = (isSubstitute = false) => ({ node: { isSubstitute, purchase: { id: '1' } } });
const held = {
  flour: entry(),
  butter: entry(),
  milk: entry(true),
} as unknown as HeldIngredients;
jest
  .mocked(appStore.getState)
  .mockReturnValue({ household: { householdCoreIngredientsById: held } } as never);

type Line = [text: string, food: string | null, quantity?: number | null];

const recipeOf = (lines: Line[], ingredientCount?: number) =>
  ({
    ingredientCount,
    recipeingredientSet: {
      edges: lines.map(([text, food, imperialUnitQuantity = 1]) => ({
        node: {
          id: text,
          rawIngredientString: text,
          coreIngredient: food && { id: food },
          imperialUnitQuantity,
        },
      })),
    },
  }) as unknown as Recipe;

const item = (id: string, inTheCart: boolean, ...foods: string[]) => ({
  node: {
    id,
    inTheCart,
    shoppingCartItemShoppingListItems: {
      edges: foods.map(food => ({ node: { coreIngredient: { id: food } } })),
    },
  },
});

const cartOf = (...edges: ReturnType<typeof item>[]) =>
  ({ node: { shoppingcartitemSet: { edges } } }) as unknown as FullCartEdge;

function textsOf(groups: ReturnType<typeof groupIngredients>) {
  const texts = (lines: readonly { node: { id: string } }[]) => lines.map(({ node }) => node.id);
  return {
    pantry: texts(groups.availableIngredients),
    substitutes: texts(groups.substitutedIngredients),
    missing: texts(groups.missingIngredients),
    cart: groups.cartIngredients.map(({ node }) => node.recipeIngredient.node.id),
    ratio: groups.ingredientRatio,
  };
}

test('ingredients are grouped by where the household has them', () => {
  const recipe = recipeOf(
    [
      ['2 cups flour', 'flour'],
      ['butter', 'butter'],
      ['milk', 'milk'],
      ['love', null],
      ['3 eggs', 'egg'],
      ['sugar', 'sugar'],
    ],
    6,
  );
  const cart = cartOf(item('7', true, 'egg', 'butter'), item('8', false, 'sugar'));
  const groups = groupIngredients(recipe, cart, held);
  expect(textsOf(groups)).toEqual({
    pantry: ['2 cups flour'],
    substitutes: ['milk'],
    missing: ['sugar', 'love'],
    // Ingredients in the cart appear only there, even if the pantry has them too.
    cart: ['butter', '3 eggs'],
    ratio: '4 / 6',
  });
  expect(groups.cartHouseholdIngredients).toEqual({ 7: held.butter });
});

test.each([
  ['pantry', undefined],
  ['cart', cartOf(item('7', true, 'flour'))],
])('%s: the same amount of the same food is shown once and counts twice', (place, cart) => {
  const recipe = recipeOf([
    ['1 cup flour', 'flour'],
    ['1 cup flour for the table', 'flour'],
    ['4 cups flour', 'flour', 4],
  ]);
  expect(textsOf(groupIngredients(recipe, cart, held))).toMatchObject({
    [place]: ['1 cup flour', '4 cups flour'],
    ratio: '3 / 0',
  });
});

test('ingredients that are left out because they repeat others count as well', () => {
  const recipe = recipeOf(
    [
      ['2 cups flour', 'flour', 2],
      ['flour for the table', 'flour', null],
      ['butter', 'butter'],
      ['butter', 'butter'],
      ['1 egg', 'egg'],
      ['egg for the glaze', 'egg', null],
    ],
    6,
  );
  const { pantry, cart, ratio } = textsOf(
    groupIngredients(recipe, cartOf(item('7', true, 'egg')), held),
  );
  expect([...pantry, ...cart]).toEqual(['2 cups flour', 'butter', '1 egg', 'egg for the glaze']);
  expect(ratio).toBe('6 / 6');
});
