import type { FullCartEdge } from '../carts/catalog/cartsCatalog';
import type { Maybe } from '../core/utils/maybe';
import { uniqueBy } from '../core/utils/uniqueBy';
import {
  type CartIngredient,
  getDisplayRecipeCartIngredients,
} from '../ingredients/cartIngredients';
import { getRecipeIngredientsForHousehold, isWater } from '../ingredients/recipeIngredients';
import { amountOfFood } from '../ingredients/recipeLine';
import type { HeldIngredients } from '../pantry/heldIngredients';
import type { Recipe, RecipeIngredientEdge } from '../recipes/catalog/recipesCatalog';

/**
 * A recipe's ingredients, grouped by where the household has them. Each ingredient is in one group
 * only.
 */
export type RecipeIngredientGroups = {
  availableIngredients: readonly RecipeIngredientEdge[];
  /** Ingredients that something else in the pantry can replace. */
  substitutedIngredients: readonly RecipeIngredientEdge[];
  missingIngredients: readonly RecipeIngredientEdge[];
  cartIngredients: readonly CartIngredient<RecipeIngredientEdge>[];
  /** The household's purchases by ingredient id. */
  availableHouseholdIngredients: HeldIngredients;
  substitutedHouseholdIngredients: HeldIngredients;
  /** The household's purchases by cart item id. */
  cartHouseholdIngredients: HeldIngredients;
  /** The number of ingredients in the pantry and the cart, and of all: "7 / 12". */
  ingredientRatio: string;
};

export const NO_INGREDIENTS: RecipeIngredientGroups = {
  availableIngredients: [],
  substitutedIngredients: [],
  missingIngredients: [],
  cartIngredients: [],
  availableHouseholdIngredients: {},
  substitutedHouseholdIngredients: {},
  cartHouseholdIngredients: {},
  ingredientRatio: '',
};

/** Ingredients with the same key are shown only once. */
export const keyOfLine = (line: RecipeIngredientEdge) =>
  JSON.stringify([amountOfFood(line), line.node.preparationNotes]);

export function groupIngredients(
  recipe: Recipe,
  defaultCart: Maybe<FullCartEdge>,
  held: HeldIngredients,
): RecipeIngredientGroups {
  const lines = getRecipeIngredientsForHousehold(recipe);
  const heldFor = ({ node }: RecipeIngredientEdge) => held[node.coreIngredient?.id ?? ''];
  const isSubstituted = (line: RecipeIngredientEdge) => !!heldFor(line)?.node?.isSubstitute;
  const byLine = (group: readonly RecipeIngredientEdge[]) =>
    Object.fromEntries(group.map(line => [line.node.id, heldFor(line)]));

  const available = lines.availableIngredients.filter(line => !isSubstituted(line));
  const substituted = lines.availableIngredients.filter(isSubstituted);
  const { cartIngredients, ...groups } = getDisplayRecipeCartIngredients(
    defaultCart,
    {
      availableIngredients: available,
      substitutedIngredients: substituted,
      missingIngredients: [...lines.missingIngredients, ...lines.unknownIngredients],
    },
    held,
  );
  const { availableIngredients, substitutedIngredients } = groups;
  const inCart = new Set(
    cartIngredients.map(({ node }) => node.recipeIngredient.node.coreIngredient?.id),
  );
  // `ingredientCount` contains all lines of the recipe, also those that the groups leave out, such
  // as "salt to taste" after "1 tsp salt".
  const atHand = recipe.recipeingredientSet.edges.filter(
    line =>
      !isWater(line) && (heldFor(line)?.node.purchase || inCart.has(line.node.coreIngredient?.id)),
  ).length;
  return {
    ...groups,
    availableIngredients: uniqueBy(availableIngredients, keyOfLine),
    substitutedIngredients: uniqueBy(substitutedIngredients, keyOfLine),
    cartIngredients: uniqueBy(cartIngredients, ({ node }) => keyOfLine(node.recipeIngredient)),
    availableHouseholdIngredients: byLine(available),
    substitutedHouseholdIngredients: byLine(substituted),
    ingredientRatio: `${atHand} / ${recipe.ingredientCount ?? 0}`,
  };
}
