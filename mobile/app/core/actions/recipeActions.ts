import {
  CHANGE_RECIPE_TABS,
  PROMPT_TO_RATE_COOKED_RECIPE,
  SAVE_TRACKING_RECIPE,
  SET_IMPORTING_RECIPE_LOADING,
  SET_SCALED_RECIPE_SERVINGS,
  START_TRACKING_RECIPE,
  TOGGLE_HIDE_INGREDIENTS_IN_DIRECTIONS,
} from './actionTypes';

/** The recipe as the dispatching screen holds it; these fields are read on the way. */
export type RecipeRecord = {
  id: string;
  title?: string | null;
  publisher?: string | null;
  imageFile?: string | null;
  publishedBy?: { id: string } | null;
};

/** Without a recipe the import is over. */
export const setImportingRecipeLoading = (payload: {
  recipeId: string;
  recipe?: RecipeRecord | null;
}) => ({ type: SET_IMPORTING_RECIPE_LOADING, payload }) as const;

export const setScaledRecipeServings = (payload: { recipeId: string; scaleFactor: number }) =>
  ({ type: SET_SCALED_RECIPE_SERVINGS, payload }) as const;

export const toggleHideIngredientsInDirections = (payload: {
  hideIngredientsInDirections: boolean;
}) => ({ type: TOGGLE_HIDE_INGREDIENTS_IN_DIRECTIONS, payload }) as const;

export const changeRecipeTabs = (currentTab: string) =>
  ({ type: CHANGE_RECIPE_TABS, payload: { currentTab } }) as const;

export const promptToRateCookedRecipe = (payload: { recipe: RecipeRecord }) =>
  ({ type: PROMPT_TO_RATE_COOKED_RECIPE, payload }) as const;

export const startTrackingRecipe = (payload: { recipe: RecipeRecord }) =>
  ({ type: START_TRACKING_RECIPE, payload }) as const;

export const saveTrackingRecipe = ({
  recipe,
  stopTracking = true,
}: {
  recipe: RecipeRecord;
  stopTracking?: boolean;
}) => ({ type: SAVE_TRACKING_RECIPE, payload: { recipe, stopTracking } }) as const;
