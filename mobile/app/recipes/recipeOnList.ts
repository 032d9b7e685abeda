import { defineChange } from '../core/data/change';
import type { VariablesOf } from '../core/data/graphql';
import { ADD_RECIPE_TO_SHOPPING_LIST_MUTATION } from '../shoppingList/catalog/shoppingListChangesCatalog';

type Addition = VariablesOf<typeof ADD_RECIPE_TO_SHOPPING_LIST_MUTATION> & { title: string };

/** Puts what a recipe needs on the shopping list. */
export const RECIPE_ON_LIST = defineChange<Addition>({
  name: 'recipe on list',
  recordIds: ({ recipeId }) => [`RecipeNode:${recipeId}`],
  fields: () => ({ isOnShoppingList: true }),
  send: ({ title: _, ...addition }, post) => post(ADD_RECIPE_TO_SHOPPING_LIST_MUTATION, addition),
  refused: ({ title }) => `Could not add ${title} to your shopping list`,
});
