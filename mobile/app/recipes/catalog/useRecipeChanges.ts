import { useSend } from '../../core/graphql/useSend';
import { withHook } from '../../core/withHook';
import {
  BULK_CREATE_OR_UPDATE_RECIPE_DIRECTION_MUTATION,
  BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION,
  LINK_RECIPE_INGREDIENT_TO_DIRECTION_MUTATION,
  SAVE_RECIPE_BY_IMAGE_MUTATION,
} from './recipeAuthoringCatalog';
import {
  COPY_RECIPE_MUTATION,
  DELETE_RECIPE_IMPORT_MUTATION,
  DELETE_RECIPE_MUTATION,
  IMPORT_RECIPE_MUTATION,
} from './recipeChangesCatalog';

export const useImportRecipe = () => useSend(IMPORT_RECIPE_MUTATION);
export const withImportRecipeMutation = withHook(() => ({ importRecipe: useImportRecipe() }));
export const useCopyRecipe = () => useSend(COPY_RECIPE_MUTATION);
export const withCopyRecipeMutation = withHook(() => ({ copyRecipe: useCopyRecipe() }));
export const useDeleteRecipe = () => useSend(DELETE_RECIPE_MUTATION);
export const withDeleteRecipeMutation = withHook(() => ({ deleteRecipe: useDeleteRecipe() }));
export const useDeleteRecipeImport = () => useSend(DELETE_RECIPE_IMPORT_MUTATION);
export const withDeleteRecipeImportMutation = withHook(() => ({
  deleteRecipeImport: useDeleteRecipeImport(),
}));

export const withLinkRecipeIngredientToDirectionMutation = withHook(() => ({
  linkRecipeIngredientToDirectionMutation: useSend(LINK_RECIPE_INGREDIENT_TO_DIRECTION_MUTATION),
}));
export const withBulkCreateOrUpdateRecipeIngredientMutation = withHook(() => ({
  bulkCreateOrUpdateRecipeIngredient: useSend(BULK_CREATE_OR_UPDATE_RECIPE_INGREDIENT_MUTATION),
}));
export const withBulkCreateOrUpdateRecipeDirectionMutation = withHook(() => ({
  bulkCreateOrUpdateRecipeDirection: useSend(BULK_CREATE_OR_UPDATE_RECIPE_DIRECTION_MUTATION),
}));
export const withSaveRecipeByImageMutation = withHook(() => ({
  saveRecipeByImageMutation: useSend(SAVE_RECIPE_BY_IMAGE_MUTATION),
}));
