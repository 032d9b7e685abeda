import { useQuery } from '../../core/graphql/useQuery';
import {
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS,
  SAVED_RECIPE_COUNT_QUERY,
} from './recipeCollectionsCatalog';

/** Reads the visible collections, each with its first recipes. */
export function useRecipeCollections() {
  const { data, loading, error, refetch } = useQuery(RECIPE_COLLECTIONS.query, {
    variables: RECIPE_COLLECTIONS.variables,
  });
  return { householdRecipeCollections: data?.householdRecipeCollections, loading, error, refetch };
}

/** Reads all collections, including hidden ones, without their recipes. */
export function useAllRecipeCollections() {
  const { data, loading, error, refetch } = useQuery(ALL_RECIPE_COLLECTIONS_QUERY);
  return { householdRecipeCollections: data?.householdRecipeCollections, loading, error, refetch };
}

/** Reads how many recipes the household has saved. */
export const useSavedRecipeCount = () =>
  useQuery(SAVED_RECIPE_COUNT_QUERY).data?.userRecipes.totalCount;
