import { useQuery } from '../../core/graphql/useQuery';
import { withHook } from '../../core/withHook';
import {
  ALL_RECIPE_COLLECTIONS_QUERY,
  RECIPE_COLLECTIONS,
  RECIPE_COLLECTIONS_META_QUERY,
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

/** Reads the names of the visible collections, and their numbers of recipes. */
function useRecipeCollectionsMeta() {
  const { data, loading, error, refetch } = useQuery(RECIPE_COLLECTIONS_META_QUERY);
  return { householdRecipeCollections: data?.householdRecipeCollections, loading, error, refetch };
}
export type WithRecipeCollectionsMetaQuery = {
  recipeCollectionsMetaQuery: ReturnType<typeof useRecipeCollectionsMeta>;
};
export const withRecipeCollectionsMetaQuery = withHook(() => ({
  recipeCollectionsMetaQuery: useRecipeCollectionsMeta(),
}));
