import { useQuery } from '../../core/graphql/useQuery';
import { COOKED_RECIPE_QUERY } from './cookedRecipesCatalog';

/** Reads when the user has cooked a recipe. */
export function useCookings(recipeId: string) {
  const { data, error } = useQuery(COOKED_RECIPE_QUERY, {
    variables: { recipeId, confirmed: true },
  });
  return { cookings: data?.userCookedRecipes, error };
}
