import { useQuery } from '../../core/data/read';
import {
  IMPORT_RECIPE_PREVIEW_QUERY,
  MOST_COMMON_MISSING_INGREDIENTS_QUERY,
  RECIPE_QUERY,
  RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS,
} from './recipesCatalog';

/** Reads a recipe with all the data for its screen. */
export function useRecipe(id: string) {
  const { data, ...query } = useQuery(RECIPE_QUERY, { variables: { id } });
  const recipe = data?.recipe;
  return { recipe, query: { ...query, data: recipe } };
}

/** Reads the latest state of a recipe with its ingredients and directions. */
export const useRecipeWithSteps = (id: string) =>
  useQuery(RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS, {
    variables: { id },
    fetchPolicy: 'network-only',
  });

/** Returns what is known about a recipe during and after its import. */
export const useImportPreview = (id: string) =>
  useQuery(IMPORT_RECIPE_PREVIEW_QUERY, { variables: { id } }).data?.recipe;

/** Returns the ingredients that most often keep the household from cooking a recipe. */
export const useMostCommonMissingIngredients = () =>
  useQuery(MOST_COMMON_MISSING_INGREDIENTS_QUERY).data?.mostCommonMissingIngredients;
