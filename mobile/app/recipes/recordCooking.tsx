import type { ComponentProps } from 'react';
import { track } from '../core/analytics/track';
import { send } from '../core/graphql/send';
import { openSheet } from '../core/sheets';
import { PromptUpdatePantryRecipe } from '../pantry/components/PromptUpdatePantryRecipe';
import { COOKED_RECIPE_MUTATION } from './catalog/cookedRecipesCatalog';

type CookedRecipe = ComponentProps<typeof PromptUpdatePantryRecipe>['recipe'];

/**
 * Records that the user has cooked a recipe, and asks which ingredients were used up. If they have
 * cooked a certain item of the plan, its id is given; otherwise the back end finds it.
 */
export async function recordCooking(recipe: CookedRecipe, planItemId?: string) {
  track('COOKED_RECIPE', {
    recipe_id: recipe.id,
    recipe_title: recipe.title,
    time_spent: undefined,
    confirmed: true,
    publisher: recipe.publisher,
  });
  openSheet(<PromptUpdatePantryRecipe recipe={recipe} />);
  const cooking = {
    recipeId: recipe.id,
    planItemId,
    confirmed: true,
    prompted: false,
    timeSpent: null,
  };
  await send(COOKED_RECIPE_MUTATION, cooking, ({ cookedRecipe }) => cookedRecipe);
}
