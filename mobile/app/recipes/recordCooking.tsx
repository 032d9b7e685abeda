import type { ComponentProps } from 'react';
import { track } from '../core/analytics/track';
import { send } from '../core/graphql/send';
import { openSheet } from '../core/sheets';
import { PromptUpdatePantryRecipe } from '../pantry/components/PromptUpdatePantryRecipe';
import { COOKED_RECIPE_MUTATION } from './catalog/cookedRecipesCatalog';

type CookedRecipe = ComponentProps<typeof PromptUpdatePantryRecipe>['recipe'];

/** Records that the user has cooked a recipe, and asks which ingredients were used up. */
export async function recordCooking(recipe: CookedRecipe) {
  track('COOKED_RECIPE', {
    recipe_id: recipe.id,
    recipe_title: recipe.title,
    time_spent: undefined,
    confirmed: true,
    publisher: recipe.publisher,
  });
  openSheet(<PromptUpdatePantryRecipe recipe={recipe} />);
  const cooking = { recipeId: recipe.id, confirmed: true, prompted: false, timeSpent: null };
  await send(COOKED_RECIPE_MUTATION, cooking, ({ cookedRecipe }) => cookedRecipe);
}
