import { track } from '../core/analytics/track';
import { readOnce } from '../core/data/read';
import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import { printPage } from '../platform/otherApps/print';
import { RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS } from '../recipes/catalog/recipesCatalog';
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

/** Adds the parts of the dish to its ingredients, which the screen doesn't show. */
async function withSections({ id, recipeingredientSet }: ShownRecipe) {
  const lines = recipeingredientSet?.edges ?? [];
  try {
    const { recipe } = await readOnce(RECIPE_QUERY_INGREDIENTS_DIRECTION_STEPS, { id });
    const read = recipe?.unfilteredRecipeingredientSet.edges ?? [];
    const sections = new Map(read.map(({ node }) => [node.id, node.section]));
    return lines.map(({ node }) => ({ node: { ...node, section: sections.get(node.id) } }));
  } catch (error) {
    logError(error);
    return lines;
  }
}

/** Prints the recipe for the number of servings that its screen shows. */
export async function printRecipe(recipe: ShownRecipe) {
  track('PRINT_RECIPE', { recipe_id: recipe.id });
  const scaleFactor = getRecipeState(appStore.getState()).scaledRecipeServings[recipe.id] || 1;
  try {
    await printPage(
      toRecipePage({
        recipe: { ...recipe, recipeingredientSet: { edges: await withSections(recipe) } },
        scaleFactor: exactScale(scaleFactor, recipe.servings),
        ...drawCodes(recipe),
      }),
    );
  } catch (error) {
    logError(error);
  }
}
