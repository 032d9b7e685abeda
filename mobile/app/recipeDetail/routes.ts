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
    RecipeWebView: { recipe: HeldRecipe; url?: string };
  }
}

export const recipeDetailScreens: ScreenTable = {
  RecipeContainer: () => import('./screens/RecipeContainer'),
};
