import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { RECIPE_COLLECTIONS_META_QUERY } from './recipeCollectionsCatalog';

function useRecipeCollectionsMeta() {
  const { data, loading, error } = useQuery(RECIPE_COLLECTIONS_META_QUERY);
  return { householdRecipeCollections: data?.householdRecipeCollections, loading, error };
}

export type WithRecipeCollectionsMetaQuery = {
  recipeCollectionsMetaQuery: ReturnType<typeof useRecipeCollectionsMeta>;
};

export function withRecipeCollectionsMetaQuery<Props extends WithRecipeCollectionsMetaQuery>(
  Screen: ComponentType<Props>,
) {
  return function RecipeCollectionsMeta(props: Omit<Props, keyof WithRecipeCollectionsMetaQuery>) {
    return <Screen {...(props as Props)} recipeCollectionsMetaQuery={useRecipeCollectionsMeta()} />;
  };
}
