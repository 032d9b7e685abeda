import { NavigationService, type OpenedScreen } from '../core/navigation/navigationService';
import { RECIPE_LIST_TABS } from './tabSets';

/** Shows the user's own recipes in the recipes tab, and these screens above them. */
export const openAboveMyRecipes = (...screens: OpenedScreen[]) =>
  NavigationService.openAbove(
    'RecipeSearchContainer',
    ['RecipeSearchContainer', { currentTab: RECIPE_LIST_TABS.MY_RECIPES, skipAnimation: true }],
    ...screens,
  );

export const openMyRecipes = () => openAboveMyRecipes();
