import type { ReactNode } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { WithScreenWidth } from '../components/common/withScreenWidth';
import type { RecipeCardMeasures } from '../core/navigation/routeParams';
import type { RecipeIngredients, ShownRecipe } from './recipeScreen';
import type { RecipeActions } from './useRecipeActions';
import type { RecipeTab, RecipeTabs } from './useRecipeTabs';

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
  openTab: (tab: RecipeTab) => void;
  actions: RecipeActions;
  goBack: () => void;
  onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
};
