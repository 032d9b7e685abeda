import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import { COOKED_RECIPE_MUTATION, UPDATE_COOKED_RECIPE_PROMPT } from './cookedRecipesCatalog';

export const useCookedRecipe = () => ({ cookedRecipeMutation: useSend(COOKED_RECIPE_MUTATION) });
export const withCookedRecipeMutation = withHook(useCookedRecipe);

export const useUpdateCookedRecipe = () => ({
  cookedRecipeMutation: useSend(UPDATE_COOKED_RECIPE_PROMPT),
});
export const withUpdateCookedRecipe = withHook(useUpdateCookedRecipe);
