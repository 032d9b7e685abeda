import type { ScreenTable } from '../core/navigation/routeParams';
import type { RecipeLine } from '../ingredients/recipeLine';

type RecipeLineEdge = { node: RecipeLine };
type CreateRecipeStep = { recipeId?: string; cameFromEdit?: boolean } | undefined;

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    CreateRecipeNameContainer: { recipe?: HeldRecipe; cameFromEdit?: boolean } | undefined;
    CreateRecipeAddIngredientContainer: CreateRecipeStep;
    CreateRecipeAddIngredientContainerV2: CreateRecipeStep;
    CreateRecipeAddStepContainerV2: CreateRecipeStep;
    CreateRecipeIngredientsContainer: CreateRecipeStep;
    CreateRecipeAddStepContainer: CreateRecipeStep;
    CreateRecipeStepsContainer: CreateRecipeStep;
    CreateRecipeMetaContainer: CreateRecipeStep;
    CreateRecipeUploadImagesContainer: CreateRecipeStep;
    CreateRecipeDescriptionContainer: CreateRecipeStep;
    EditRecipeContainer: {
      recipe: HeldRecipe;
      /** The recipe has just been copied to be changed. */
      remix?: boolean;
      cameFromCreateRecipeImage?: boolean;
      navFrom?: string;
    };
    MatchToRecipeDirectionsContainer: {
      recipe: HeldRecipe;
      recipeIngredient: RecipeLineEdge;
      /** The same line, when the pantry has it. */
      availableIngredient?: RecipeLineEdge;
      /** The same line, when the household lacks it. */
      missingIngredient?: RecipeLineEdge;
    };
    ImportRecipeFromImageContainer: undefined;
    ScanRecipeLoadingContainer: { images: string[] };
    RecipeFoundLoading: { recipeId?: string } | undefined;
    ReviewIngredientsContainer: {
      recipeId: string;
      navFrom?: string;
      cameFromEditContainer?: boolean;
      refreshOnBack?: () => void;
    };
    ReviewRecipeDirectionsContainer: { recipeId: string };
  }
}

export const recipeAuthoringScreens: ScreenTable = {
  ImportRecipeFromImageContainer: () => import('./screens/ImportRecipeFromImageContainer'),
  ScanRecipeLoadingContainer: () => import('./screens/ScanRecipeLoadingContainer'),
  RecipeFoundLoading: () => import('./screens/RecipeFoundLoading'),
};
