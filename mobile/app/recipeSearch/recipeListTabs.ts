/** The tabs of the recipe search, by the names that they show. */
export const RECIPE_LIST_TABS = {
  ALL: 'EXPLORE',
  ARTICLES: 'ARTICLES',
  MY_RECIPES: 'MY RECIPES',
} as const;

export type RecipeListTab = (typeof RECIPE_LIST_TABS)[keyof typeof RECIPE_LIST_TABS];
