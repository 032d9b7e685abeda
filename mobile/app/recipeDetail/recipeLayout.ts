import type { ReactNode } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { WithScreenWidth } from '../components/common/withScreenWidth';
import type { RecipeCardMeasures } from '../core/navigation/routeParams';
import type { RecipeDetailTab } from '../recipes/tabSets';
import type { CheckedSteps, RecipeIngredients, ShownRecipe } from './recipeScreen';
import type { RecipeActions } from './useRecipeActions';
import type { RecipeTabs } from './useRecipeTabs';
import type { useRelatedRecipes } from './useRelatedRecipes';

/** What the narrow and the wide form of the recipe screen draw alike. */
export type RecipeLayoutProps = WithScreenWidth & {
  recipe: ShownRecipe;
  /** Only what the opening card told is known yet. */
  loading: boolean;
  imageUrls: string[];
  /** Of the card that was pressed. */
  measures?: RecipeCardMeasures;
  isOwn: boolean;
  ingredients: RecipeIngredients;
  /** The row in which the servings are chosen. */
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
