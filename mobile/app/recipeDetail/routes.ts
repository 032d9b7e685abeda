import type { ScreenTable } from '../core/navigation/routeParams';
import type { RecipeIngredientEdge } from '../recipes/catalog/recipesCatalog';
import type { ShownRecipe } from './recipeScreen';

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
    MatchToRecipeDirectionsContainer: {
      recipe: ShownRecipe;
      recipeIngredient: RecipeIngredientEdge;
      /** The same line, when the pantry has it. */
      availableIngredient?: RecipeIngredientEdge;
      /** The same line, when the household lacks it. */
      missingIngredient?: RecipeIngredientEdge;
    };
  }
}

export const recipeDetailScreens = {
  RecipeContainer: () => import('./screens/RecipeContainer'),
  MatchToRecipeDirectionsContainer: () => import('./screens/MatchToRecipeDirectionsContainer'),
  RecipeWebView: () => import('./screens/RecipeWebView'),
} satisfies ScreenTable;
