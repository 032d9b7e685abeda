import { useQuery } from '@apollo/client/react';
import { withHook } from '../../core/withHook';
import { RECIPE_COLLECTIONS_META_QUERY } from './recipeCollectionsCatalog';

function useRecipeCollectionsMeta() {
  const { data, loading, error } = useQuery(RECIPE_COLLECTIONS_META_QUERY);
  const householdRecipeCollections = data?.householdRecipeCollections;
  return { recipeCollectionsMetaQuery: { householdRecipeCollections, loading, error } };
}
export type WithRecipeCollectionsMetaQuery = ReturnType<typeof useRecipeCollectionsMeta>;
export const withRecipeCollectionsMetaQuery = withHook(useRecipeCollectionsMeta);
