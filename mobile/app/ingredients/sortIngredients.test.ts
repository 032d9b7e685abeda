import type { FullCartEdge } from '../carts/catalog/cartsCatalog';
import { updatedHouseholdCoreIngredients } from '../core/actions/pantryActions';
import { startFlow } from '../core/store/testing';
import { getHeldIngredients } from '../pantry/heldIngredients';
import { type SelectableLine, sortIngredients, toSections } from './sortIngredients';

const store = startFlow(function* nothing() {});

/**
 * Each entry names a core ingredient, the product of its purchase, and whether that is a
 * substitute.
 */
function hold(...held: [food: string, product: string, isSubstitute: boolean][]) {
  const edges = held.map(([id, product, isSubstitute]) => ({
    node: { ingredient: { id }, isSubstitute, purchase: { id, product: { id: product } } },
  }));
  store.dispatch(
    updatedHouseholdCoreIngredients({ householdPurchasesForAllCoreIngredients: { edges } }),
  );
  return getHeldIngredients(store.getState()) ?? {};
}

const line = (id: string, food?: string, grams = 0): SelectableLine => ({
  node: {
    id,
    baseIngredient: id,
    rawIngredientString: `${grams} g ${id}`,
    imperialUnitQuantity: grams,
    quantityInGramsOrMl: grams,
    coreIngredient: food ? { id: food } : null,
  },
});

/** A cart whose items cover these core ingredients. */
const cartWith = (...lines: { foods: string[]; inTheCart: boolean }[]) =>
  ({
    node: {
      shoppingcartitemSet: {
        edges: lines.map(({ foods, inTheCart }, index) => ({
          node: {
            id: `cart line ${index}`,
            inTheCart,
            shoppingCartItemShoppingListItems: {
              edges: foods.map(id => ({ node: { coreIngredient: { id } } })),
            },
          },
        })),
      },
    },
  }) as unknown as FullCartEdge;

const idsOf = (lines: readonly SelectableLine[]) => lines.map(({ node }) => node.id);

test('different units of the same food are both offered, but a second cup isn’t', () => {
  const held = hold(['flour', 'white flour', false]);
  const lines = ['cup', 'tablespoon', 'cup'].map((unitName, index) => {
    const { node } = line(`${index}`, 'flour', 1);
    return { node: { ...node, rawIngredientString: `${index}`, unitName } };
  });
  const sorted = sortIngredients({ recipe: { recipeingredientSet: { edges: lines } }, held });
  expect(idsOf(sorted.availableIngredients)).toEqual(['0', '1']);
});

test('each ingredient is listed once, where the household has it', () => {
  const held = hold(['milk', 'whole milk', false], ['butter', 'margarine', true]);
  const lines = [
    line('unknown herb', undefined, 900),
    line('leek', 'leek', 10),
    line('beef', 'beef', 500),
    line('milk', 'milk', 100),
    line('warm milk', 'milk', 100),
    line('butter', 'butter', 50),
    line('eggs', 'eggs', 60),
    line('ham', 'ham', 20),
  ];
  const sorted = sortIngredients({
    recipe: { recipeingredientSet: { edges: lines } },
    products: [
      { id: 'whole milk', productName: 'Whole milk' },
      { id: 'soap', productName: 'Soap' },
    ],
    held,
    defaultCart: cartWith(
      { foods: ['eggs', 'rice'], inTheCart: true },
      { foods: ['ham'], inTheCart: false },
    ),
  });
  expect(
    toSections(sorted).map(({ title, lines, products }) => [title, ...idsOf(lines), products]),
  ).toEqual([
    [
      '5 MISSING INGREDIENTS',
      'beef',
      'ham',
      'leek',
      'unknown herb',
      [{ id: 'soap', productName: 'Soap' }],
    ],
    ['1 SUBSTITUTION IN YOUR PANTRY', 'butter', []],
    ['2 IN YOUR PANTRY', 'milk', [{ id: 'whole milk', productName: 'Whole milk' }]],
  ]);
  expect([...sorted.cartRecipeIngredientIds]).toEqual(['eggs']);
});
