import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import { COOKED_RECIPE_MUTATION } from './cookedRecipesCatalog';

export const useCookedRecipe = () => ({ cookedRecipeMutation: useSend(COOKED_RECIPE_MUTATION) });
export const withCookedRecipeMutation = withHook(useCookedRecipe);
