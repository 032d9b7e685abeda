import { useSend } from '../../core/graphql/useSend';
import { IMPORT_RECIPE_MUTATION } from './recipeChangesCatalog';

export const useImportRecipe = () => useSend(IMPORT_RECIPE_MUTATION);
