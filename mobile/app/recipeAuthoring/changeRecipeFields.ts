import { change, defineChange } from '../core/data/change';
import type { VariablesOf } from '../core/data/graphql';
import { EDIT_RECIPE_MUTATION } from '../recipes/catalog/recipeAuthoringCatalog';

type Edit = Omit<VariablesOf<typeof EDIT_RECIPE_MUTATION>, 'recipeId'>;
type RecipeChange = {
  recipeId: string;
  edit: Edit;
  /** The same change in the form of a recipe. */
  shown: object;
};

const RECIPE_FIELDS = defineChange<RecipeChange>({
  name: 'recipe fields',
  recordIds: ({ recipeId }) => [`RecipeNode:${recipeId}`],
  fields: ({ shown }) => shown,
  overtaken: () => 'The recipe has been changed since, so your change was not saved',
  send: ({ recipeId, edit }, post) => post(EDIT_RECIPE_MUTATION, { recipeId, ...edit }),
});

export const changeRecipeFields = (recipeId: string, edit: Edit, shown: object = edit) =>
  change(RECIPE_FIELDS, { recipeId, edit, shown });
