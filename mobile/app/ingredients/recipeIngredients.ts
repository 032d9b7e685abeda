import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import type { Maybe } from '../core/utils/maybe';
import { uniqueBy } from '../core/utils/uniqueBy';
import type { RecipeLine } from './recipeLine';

type RecipeIngredientEdge = {
  node: {
    id: string;
    rawIngredientString?: Maybe<string>;
    imperialUnitQuantity?: Maybe<number>;
    quantityInGramsOrMl?: Maybe<number>;
    coreIngredient?: Maybe<{ id: string; name?: Maybe<string> }>;
  };
};

/** Nobody buys tap water, so it isn't counted as an ingredient. */
export const isWater = ({ node }: { node: Pick<RecipeLine, 'coreIngredient'> }) =>
  node.coreIngredient?.name === 'water';

const hasQuantity = ({ node }: RecipeIngredientEdge) => node.imperialUnitQuantity != null;

const byAmount = (one: RecipeIngredientEdge, other: RecipeIngredientEdge) =>
  (other.node.quantityInGramsOrMl ?? 0) - (one.node.quantityInGramsOrMl ?? 0);

/**
 * Leaves out "salt to taste" when there is "1 tsp salt", and "salt for the water" after "salt to
 * taste".
 */
function withoutNeedlessLines<Edge extends RecipeIngredientEdge>(edges: readonly Edge[]) {
  const named = new Set(edges.filter(hasQuantity).map(({ node }) => node.coreIngredient?.id));
  return edges.filter(edge => {
    if (hasQuantity(edge)) return true;
    const id = edge.node.coreIngredient?.id;
    if (named.has(id)) return false;
    named.add(id);
    return true;
  });
}

function split<Edge extends RecipeIngredientEdge>(edges: readonly Edge[]) {
  const { householdCoreIngredientsById } = appStore.getState().household;
  const lines = uniqueBy(edges, ({ node }) => node.rawIngredientString ?? '').sort(byAmount);
  const matched = lines.filter(({ node }) => node.coreIngredient);
  const isHeld = (edge: Edge) =>
    isWater(edge) ||
    !!householdCoreIngredientsById[edge.node.coreIngredient?.id ?? '']?.node?.purchase;
  return {
    unknownIngredients: lines.filter(({ node }) => !node.coreIngredient),
    missingIngredients: matched.filter(edge => !isHeld(edge)),
    availableIngredients: withoutNeedlessLines(matched.filter(isHeld)),
  };
}

/**
 * Splits a recipe's ingredients by whether the household has them. The largest amounts come first.
 */
export function getRecipeIngredientsForHousehold<Edge extends RecipeIngredientEdge>(
  recipe: Maybe<{ recipeingredientSet?: Maybe<{ edges: readonly Edge[] }> }>,
): ReturnType<typeof split<Edge>> {
  try {
    const edges = recipe?.recipeingredientSet?.edges;
    if (!edges) throw new Error('A recipe came without its list of ingredients');
    return split(edges);
  } catch (error) {
    logError(error);
    return { unknownIngredients: [], missingIngredients: [], availableIngredients: [] };
  }
}
