import { useQuery } from '../../core/graphql/useQuery';
import { useSend } from '../../core/graphql/useSend';
import {
  COOKED_RECIPE_MUTATION,
  COOKED_RECIPE_QUERY,
  UPDATE_COOKED_RECIPE_PROMPT,
} from './cookedRecipesCatalog';

export const useCookedRecipe = () => ({ cookedRecipeMutation: useSend(COOKED_RECIPE_MUTATION) });

export const useUpdateCookedRecipe = () => ({
  cookedRecipeMutation: useSend(UPDATE_COOKED_RECIPE_PROMPT),
});

/** When the user cooked a recipe. */
export function useCookings(recipeId: string) {
  const { data, error } = useQuery(COOKED_RECIPE_QUERY, {
    variables: { recipeId, confirmed: true },
  });
  return { cookings: data?.userCookedRecipes, error };
}
