import { useSend } from '../../core/graphql/useSend';
import {
  COPY_RECIPE_MUTATION,
  DELETE_RECIPE_IMPORT_MUTATION,
  DELETE_RECIPE_MUTATION,
  IMPORT_RECIPE_MUTATION,
} from './recipeChangesCatalog';

export const useImportRecipe = () => useSend(IMPORT_RECIPE_MUTATION);

export const useCopyRecipe = () => useSend(COPY_RECIPE_MUTATION);

export const useDeleteRecipe = () => useSend(DELETE_RECIPE_MUTATION);

export const useDeleteRecipeImport = () => useSend(DELETE_RECIPE_IMPORT_MUTATION);
