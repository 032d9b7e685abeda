import { useQuery } from '../../core/graphql/useQuery';
import {
  IMPORT_RECIPE_PREVIEW_QUERY,
  MOST_COMMON_MISSING_INGREDIENTS_QUERY,
  RECIPE_QUERY,
} from './recipesCatalog';

/** One recipe with all that its screen shows. */
export function useRecipe(id: string) {
  const { data, loading, error, refetch } = useQuery(RECIPE_QUERY, { variables: { id } });
  return { recipe: data?.recipe, loading, error, refetch };
}

/** What is known of a recipe while it is being imported, and when it is done. */
export const useImportPreview = (id: string) =>
  useQuery(IMPORT_RECIPE_PREVIEW_QUERY, { variables: { id } }).data?.recipe;

/** What the pantry lacks for most of the recipes. */
export function useMostCommonMissingIngredients() {
  const { data, loading, error, refetch } = useQuery(MOST_COMMON_MISSING_INGREDIENTS_QUERY);
  return {
    mostCommonMissingIngredients: data?.mostCommonMissingIngredients,
    loading,
    error,
    refetch,
  };
}
