import { NavigationService } from '../core/navigation/navigationService';
import type { RouteParams } from '../core/navigation/routeParams';
import { appStore } from '../core/store/appStore';
import { setScaledRecipeServings } from './recipeState';

type Recipe = RouteParams['RecipeContainer']['recipe'];

/** Opens a recipe with its amounts multiplied, as they are in a plan or on the shopping list. */
export function openScaledRecipe(recipe: Recipe, scaleFactor: number) {
  appStore.dispatch(setScaledRecipeServings({ recipeId: recipe.id, scaleFactor }));
  NavigationService.navigate('RecipeContainer', { recipe });
}
