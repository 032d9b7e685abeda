import { useQuery } from '../../core/data/read';
import { COOKED_RECIPE_QUERY } from './cookedRecipesCatalog';

/**
 * Reads when the user, or anybody in the household, has cooked a recipe. The last time is first.
 */
export function useCookings(recipeId: string, whose?: { forHousehold: true }) {
  const { data, error } = useQuery(COOKED_RECIPE_QUERY, {
    variables: { recipeId, confirmed: true, ...whose },
  });
  return { cookings: data?.userCookedRecipes, error };
}
