import { refetchQuerySilent, useQuery } from '../../core/data/read';
import { memoizeByObject } from '../../core/utils/memoizeByObject';
import {
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY,
  type HouseholdCoreIngredientEdge,
  QUERY_CORE_INGREDIENTS,
  QUERY_CORE_INGREDIENTS_WITH_CATEGORY,
} from './ingredientsCatalog';

/** Reads the core ingredients that the household has, each with the purchase to use for it. */
export const useHouseholdCoreIngredients = () =>
  useQuery(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY);

/**
 * Reads again which purchases cover which ingredients. If that fails, the screens keep their data.
 */
export const refreshHouseholdCoreIngredients = () =>
  refetchQuerySilent(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY);

/** Computed only once for each list, because many rows need it. */
const indexByIngredient = memoizeByObject(
  (edges: readonly HouseholdCoreIngredientEdge[]) =>
    new Map(edges.map(edge => [edge.node.ingredient.id, edge])),
);

/**
 * Returns the household's purchases for a core ingredient: null if it has none, and undefined as
 * long as that is unknown.
 */
export function useHeldIngredient(coreIngredientId?: string) {
  const { data } = useHouseholdCoreIngredients();
  const edges = data?.householdPurchasesForAllCoreIngredients.edges;
  if (!coreIngredientId) return null;
  return edges && (indexByIngredient(edges).get(coreIngredientId) ?? null);
}

export function useAllIngredients() {
  const { data, loading, error, refetch } = useQuery(QUERY_CORE_INGREDIENTS);
  return { allIngredients: data?.allIngredients, loading, error, refetch };
}

export function useAllIngredientsWithCategory() {
  const { data, loading, error, refetch } = useQuery(QUERY_CORE_INGREDIENTS_WITH_CATEGORY);
  return { allIngredients: data?.allIngredients, loading, error, refetch };
}
