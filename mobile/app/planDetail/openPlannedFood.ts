import { NavigationService } from '../core/navigation/navigationService';
import { appStore } from '../core/store/appStore';
import { roundToHundredths } from '../core/utils/units';
import type { PlanItemNode } from '../plans/catalog/planFields';
import { setScaledRecipeServings } from '../recipes/recipeState';

/** Returns the factor by which the plan multiplies a recipe's amounts. */
export const scaleOf = ({ servings, recipe }: Pick<PlanItemNode, 'servings' | 'recipe'>) =>
  servings && recipe?.servings ? roundToHundredths(servings / recipe.servings) : 1;

/** Opens the item's product, or its recipe with the planned number of servings. */
export function openPlannedFood(item: PlanItemNode) {
  const { recipe, product } = item;
  if (recipe) {
    appStore.dispatch(setScaledRecipeServings({ recipeId: recipe.id, scaleFactor: scaleOf(item) }));
    NavigationService.navigate('RecipeContainer', { recipe });
  } else if (product) NavigationService.navigate('ProductContainer', { node: { product } });
}
