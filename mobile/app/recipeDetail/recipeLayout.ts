import type { ReactNode } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { ScreenWidth } from '../components/hooks/useScreenWidth';
import type { RecipeCardMeasures } from '../core/navigation/routeParams';
import type { RecipeDetailTab } from '../recipes/tabSets';
import type { CheckedSteps, RecipeIngredients, ShownRecipe } from './recipeScreen';
import type { RecipeActions } from './useRecipeActions';
import type { RecipeTabs } from './useRecipeTabs';
import type { useRelatedRecipes } from './useRelatedRecipes';

/** The props of both layouts of the recipe screen. */
export type RecipeLayoutProps = ScreenWidth & {
  recipe: ShownRecipe;
  /** Only the data from the opening screen are known yet. */
  loading: boolean;
  imageUrls: string[];
  /** The position of the card that was pressed. */
  measures?: RecipeCardMeasures;
  isOwn: boolean;
  ingredients: RecipeIngredients;
  /** The row with which the user changes the servings. */
  servings: ReactNode;
  tabs: RecipeTabs;
  checkedSteps: CheckedSteps;
  checkUncheckStep: (steps: CheckedSteps) => void;
  openTab: (tab: RecipeDetailTab) => void;
  actions: RecipeActions;
  related: ReturnType<typeof useRelatedRecipes>;
  goBack: () => void;
  onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
};
