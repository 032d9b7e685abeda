import type { ScreenTable } from '../core/navigation/routeParams';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    RecipeContainer: {
      recipe: HeldRecipe;
      measures?: RecipeCardMeasures;
      /** From 1, in the list that it was opened from. */
      recipePosition?: number;
      scaleFactor?: number;
      cameFromEditContainer?: boolean;
    };
    RecipeWebView: { recipe: HeldRecipe };
  }
}

export const recipeDetailScreens: ScreenTable = {
  RecipeContainer: () => import('./screens/RecipeContainer'),
  RecipeWebView: () => import('./screens/RecipeWebView'),
};
