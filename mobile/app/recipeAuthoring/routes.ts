import type { HeldRecipe, ScreenTable } from '../core/navigation/routeParams';
import type { RecipeDirectionEdge, RecipeIngredientEdge } from '../recipes/catalog/recipesCatalog';

type CreateRecipeStep = {
  recipe: HeldRecipe;
  /** After saving, the screen that edits the whole recipe opens again, instead of the next step. */
  cameFromEdit?: boolean;
};

type ReviewedRecipe = { recipeId: string; cameFromEditContainer?: boolean };

declare module '../core/navigation/routeParams' {
  interface ScreenParams {
    CreateRecipeNameContainer: { recipe?: HeldRecipe; cameFromEdit?: boolean } | undefined;
    CreateRecipeAddIngredientContainer: CreateRecipeStep & { itemToEdit?: RecipeIngredientEdge };
    CreateRecipeAddIngredientContainerV2: CreateRecipeStep;
    CreateRecipeAddStepContainerV2: CreateRecipeStep;
    CreateRecipeIngredientsContainer: CreateRecipeStep;
    CreateRecipeAddStepContainer: CreateRecipeStep & { itemToEdit?: RecipeDirectionEdge };
    CreateRecipeStepsContainer: CreateRecipeStep;
    CreateRecipeMetaContainer: CreateRecipeStep & {
      backToImages?: boolean;
      cameFromCreateRecipeImage?: boolean;
    };
    CreateRecipeUploadImagesContainer: CreateRecipeStep;
    CreateRecipeDescriptionContainer: CreateRecipeStep;
    EditRecipeContainer: {
      recipe: HeldRecipe;
      /** The recipe is a copy that was just created for editing. */
      remix?: boolean;
      cameFromCreateRecipeImage?: boolean;
      navFrom?: string;
    };
    ImportRecipeFromImageContainer: undefined;
    ScanRecipeLoadingContainer: { images: string[] };
    RecipeFoundLoading: { recipeId?: string } | undefined;
    ReviewIngredientsContainer: ReviewedRecipe & { navFrom?: string };
    ReviewRecipeDirectionsContainer: ReviewedRecipe;
  }
}

export const recipeAuthoringScreens = {
  ImportRecipeFromImageContainer: () => import('./screens/ImportRecipeFromImageContainer'),
  ScanRecipeLoadingContainer: () => import('./screens/ScanRecipeLoadingContainer'),
  RecipeFoundLoading: () => import('./screens/RecipeFoundLoading'),
  CreateRecipeNameContainer: () => import('./screens/CreateRecipeNameContainer'),
  CreateRecipeIngredientsContainer: () => import('./screens/CreateRecipeIngredientsContainer'),
  CreateRecipeAddIngredientContainer: () => import('./screens/CreateRecipeAddIngredientContainer'),
  CreateRecipeStepsContainer: () => import('./screens/CreateRecipeStepsContainer'),
  CreateRecipeAddStepContainer: () => import('./screens/CreateRecipeAddStepContainer'),
  CreateRecipeAddIngredientContainerV2: () =>
    import('./screens/CreateRecipeAddIngredientContainerV2'),
  CreateRecipeAddStepContainerV2: () => import('./screens/CreateRecipeAddStepContainerV2'),
  CreateRecipeUploadImagesContainer: () => import('./screens/CreateRecipeUploadImagesContainer'),
  CreateRecipeMetaContainer: () => import('./screens/CreateRecipeMetaContainer'),
  CreateRecipeDescriptionContainer: () => import('./screens/CreateRecipeDescriptionContainer'),
  EditRecipeContainer: () => import('./screens/EditRecipeContainer'),
  ReviewIngredientsContainer: () => import('./screens/ReviewIngredientsContainer'),
  ReviewRecipeDirectionsContainer: () => import('./screens/ReviewRecipeDirectionsContainer'),
} satisfies ScreenTable;
