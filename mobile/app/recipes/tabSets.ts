const RECIPE_DETAIL_TABS = {
  INGREDIENTS: 'INGREDIENTS',
  DIRECTIONS: 'DIRECTIONS',
  NUTRITION: 'NUTRITION',
  RATINGS: 'RATINGS',
} as const;

/** The tabs of the recipe search. Each value is also the tab's label. */
export const RECIPE_LIST_TABS = {
  ALL: 'EXPLORE',
  MY_RECIPES: 'MY RECIPES',
  ARTICLES: 'ARTICLES',
} as const;

export type RecipeDetailTab = keyof typeof RECIPE_DETAIL_TABS;
export type RecipeListTab = (typeof RECIPE_LIST_TABS)[keyof typeof RECIPE_LIST_TABS];
