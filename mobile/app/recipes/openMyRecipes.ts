import { NavigationService } from '../core/navigation/navigationService';

/** Opens the recipes tab on the user's own recipes. */
export function openMyRecipes() {
  NavigationService.navigate('RecipeSearchContainer');
  NavigationService.pushStack('RecipeSearchContainer', {
    currentTab: 'MY RECIPES',
    skipAnimation: true,
  });
}
