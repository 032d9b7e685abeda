import { NavigationService } from '../core/navigation/navigationService';
import type { PlanItemNode } from '../plans/catalog/planFields';
import { openScaledRecipe } from '../recipes/openScaledRecipe';
import { scaleFor } from '../recipes/scale';

/** Returns the factor by which the plan multiplies a recipe's amounts. */
export const scaleOf = ({ servings, recipe }: Pick<PlanItemNode, 'servings' | 'recipe'>) =>
  servings && recipe ? scaleFor(servings, recipe.servings) : 1;

/** Opens the item's product, or its recipe with the planned number of servings. */
export function openPlannedFood(item: PlanItemNode) {
  const { recipe, product } = item;
  if (recipe) openScaledRecipe(recipe, scaleOf(item));
  else if (product) NavigationService.navigate('ProductContainer', { node: { product } });
}
