import type { ComponentProps } from 'react';
import { track } from '../core/analytics/track';
import { change } from '../core/data/change';
import { openSheet } from '../core/sheets';
import { PromptUpdatePantryRecipe } from '../pantry/components/PromptUpdatePantryRecipe';
import { COOKING } from './cookings';

type CookedRecipe = ComponentProps<typeof PromptUpdatePantryRecipe>['recipe'];

/**
 * Records that the user has cooked a recipe, and asks which ingredients were used up. If they have
 * cooked a certain item of the plan, its id is given; otherwise the back end finds it.
 */
export function recordCooking(recipe: CookedRecipe, planItemId?: string) {
  track('COOKED_RECIPE', {
    recipe_id: recipe.id,
    recipe_title: recipe.title,
    time_spent: undefined,
    confirmed: true,
    publisher: recipe.publisher,
  });
  openSheet(<PromptUpdatePantryRecipe recipe={recipe} />);
  change(COOKING, { recipeId: recipe.id, planItemId });
}
