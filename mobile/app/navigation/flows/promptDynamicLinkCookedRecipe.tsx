import { lazySheet } from '../../components/sheets/lazySheet';
import { openModal } from '../../core/actions/modalActions';
import { track } from '../../core/analytics/track';
import { readOnce } from '../../core/data/read';
import { request } from '../../core/data/send';
import { appStore } from '../../core/store/appStore';
import { showFailure } from '../../core/toast/failures';
import { COOKED_RECIPE_MUTATION } from '../../recipes/catalog/cookedRecipesCatalog';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import { closeOptionsSheet } from './closeOptionsSheet';

const PromptUpdatePantryRecipe = lazySheet(
  'PromptUpdatePantryRecipe',
  () => import('../../pantry/components/PromptUpdatePantryRecipe'),
);

/**
 * Handles the link "I Cooked This!" on a printed recipe: records the meal, and asks which
 * ingredients were used up.
 */
export async function promptDynamicLinkCookedRecipe(recipeId: string) {
  try {
    const { recipe } = await readOnce(RECIPE_QUERY, { id: recipeId });
    if (!recipe) return;
    track('COOKED_RECIPE', {
      recipe_id: recipeId,
      recipe_title: recipe.title,
      publisher: recipe.publisher,
      time_spent: null,
      confirmed: true,
      dynamic_link: true,
    });
    const recorded = request(COOKED_RECIPE_MUTATION, {
      recipeId,
      confirmed: true,
      prompted: true,
      timeSpent: null,
    });
    // While the recipe was read, the user may have begun to write in another sheet.
    const ask = async () => {
      if (!(await closeOptionsSheet())) return;
      appStore.dispatch(openModal({ content: <PromptUpdatePantryRecipe recipe={recipe} /> }));
    };
    await Promise.all([ask(), recorded]);
  } catch (error) {
    showFailure(error);
  }
}
