import type { ScreenTable } from '../core/navigation/routeParams';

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
    EditRecipeContainer: CreateRecipeStep;
    MatchToRecipeDirectionsContainer: CreateRecipeStep;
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

export const recipeAuthoringScreens: ScreenTable = {};
