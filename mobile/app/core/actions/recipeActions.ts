const CHANGE_RECIPE_TABS = 'CHANGE_RECIPE_TABS';
export const PROMPT_TO_RATE_COOKED_RECIPE = 'PROMPT_TO_RATE_COOKED_RECIPE';
export const SAVE_TRACKING_RECIPE = 'SAVE_TRACKING_RECIPE';
export const START_TRACKING_RECIPE = 'START_TRACKING_RECIPE';

/** The recipe as the dispatching screen has it. Flows read only these fields. */
export type RecipeRecord = {
  id: string;
  title?: string | null;
  publisher?: string | null;
  imageFile?: string | null;
  publishedBy?: { id: string } | null;
};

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
