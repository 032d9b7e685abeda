/** The tabs of the recipe search. Each value is also the tab's label. */
export const RECIPE_LIST_TABS = {
  ALL: 'EXPLORE',
  MY_RECIPES: 'MY RECIPES',
  ARTICLES: 'ARTICLES',
} as const;

/** The tabs on the screen of one recipe. */
export type RecipeDetailTab = 'INGREDIENTS' | 'DIRECTIONS' | 'NUTRITION' | 'RATINGS';

export type RecipeListTab = (typeof RECIPE_LIST_TABS)[keyof typeof RECIPE_LIST_TABS];
