import { NavigationService } from '../core/navigation/navigationService';
import { RECIPE_LIST_TABS } from './tabSets';

/** Opens the user's own recipes in the recipes tab. */
export function openMyRecipes() {
  NavigationService.navigate('RecipeSearchContainer');
  NavigationService.pushStack('RecipeSearchContainer', {
    currentTab: RECIPE_LIST_TABS.MY_RECIPES,
    skipAnimation: true,
  });
}
