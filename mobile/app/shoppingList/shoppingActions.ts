export const ADD_RECIPE_TO_SHOPPING_LIST = 'ADD_RECIPE_TO_SHOPPING_LIST';
export const PROMPT_TRANSFERRED_SL_ITEMS = 'PROMPT_TRANSFERRED_SL_ITEMS';
export const REMOVE_RECIPE_FROM_SHOPPING_LIST = 'REMOVE_RECIPE_FROM_SHOPPING_LIST';

type RecipeForShoppingList = {
  recipeId: string;
  selectedRecipeIngredientIds?: readonly string[];
  rowTitle?: string;
  rowPosition?: number;
  scaleFactor?: number;
};

export const addRecipeToShoppingList = (payload: RecipeForShoppingList) =>
  ({ type: ADD_RECIPE_TO_SHOPPING_LIST, payload }) as const;

export const removeRecipeFromShoppingList = (payload: { recipeId: string }) =>
  ({ type: REMOVE_RECIPE_FROM_SHOPPING_LIST, payload }) as const;

export const promptTransferredSlItems = (payload: { cartId: string }) =>
  ({ type: PROMPT_TRANSFERRED_SL_ITEMS, payload }) as const;
