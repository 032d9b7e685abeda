import type { ScreenTable } from '../core/navigation/routeParams';
import type { RecipeIngredientEdge } from '../recipes/catalog/recipesCatalog';
import type { ShownRecipe } from './recipeScreen';

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    RecipeContainer: {
      recipe: HeldRecipe;
      measures?: RecipeCardMeasures;
      /** The recipe's position in the list from which it was opened, starting at 1. */
      recipePosition?: number;
      cameFromEditContainer?: boolean;
    };
    RecipeWebView: { recipe: HeldRecipe };
    MatchToRecipeDirectionsContainer: {
      recipe: ShownRecipe;
      recipeIngredient: RecipeIngredientEdge;
      /** The same ingredient, if the pantry contains it. */
      availableIngredient?: RecipeIngredientEdge;
      /** The same ingredient, if the household doesn't have it. */
      missingIngredient?: RecipeIngredientEdge;
    };
  }
}

export const recipeDetailScreens = {
  RecipeContainer: () => import('./screens/RecipeContainer'),
  MatchToRecipeDirectionsContainer: () => import('./screens/MatchToRecipeDirectionsContainer'),
  RecipeWebView: () => import('./screens/RecipeWebView'),
} satisfies ScreenTable;
