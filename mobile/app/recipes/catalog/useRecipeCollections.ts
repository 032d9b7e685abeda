import { useQuery } from '../../core/data/read';
import {
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS,
  SAVED_RECIPE_COUNT_QUERY,
} from './recipeCollectionsCatalog';

/** Reads the visible collections, each with its first recipes. */
export function useRecipeCollections() {
  const { query, variables } = RECIPE_COLLECTIONS;
  const { data, ...answer } = useQuery(query, { variables });
  return { ...answer, data: data?.householdRecipeCollections };
}

/** Reads all collections, including hidden ones, without their recipes. */
export function useAllRecipeCollections() {
  const { data, ...answer } = useQuery(ALL_RECIPE_COLLECTIONS_QUERY);
  return { ...answer, data: data?.householdRecipeCollections };
}

/** Reads how many recipes the household has saved. */
export const useSavedRecipeCount = () => useQuery(SAVED_RECIPE_COUNT_QUERY).data?.savedRecipeCount;
