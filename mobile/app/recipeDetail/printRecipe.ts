import { track } from '../core/analytics/track';
import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import { printPage } from '../platform/otherApps/print';
import { getRecipeState } from '../recipes/recipeState';
import { exactScale } from '../recipes/scale';
import { drawRecipeCodes } from './recipeCodes';
import { toRecipePage } from './recipePage';
import type { ShownRecipe } from './recipeScreen';

function drawCodes({ dynamicLink }: ShownRecipe) {
  try {
    return dynamicLink ? drawRecipeCodes(dynamicLink) : {};
  } catch (error) {
    logError(error);
    return {};
  }
}

/** Prints the recipe for the number of servings that its screen shows. */
export async function printRecipe(recipe: ShownRecipe) {
  track('PRINT_RECIPE', { recipe_id: recipe.id });
  const scaleFactor = getRecipeState(appStore.getState()).scaledRecipeServings[recipe.id] || 1;
  try {
    await printPage(
      toRecipePage({
        recipe,
        scaleFactor: exactScale(scaleFactor, recipe.servings),
        ...drawCodes(recipe),
      }),
    );
  } catch (error) {
    logError(error);
  }
}
