import { defineChange } from '../core/data/change';
import { COOKED_RECIPE_MUTATION } from './catalog/cookedRecipesCatalog';

type Cooking = {
  recipeId: string;
  /** Given if a certain item of the plan was cooked. */
  planItemId?: string;
};

/** The user has cooked a recipe. */
export const COOKING = defineChange<Cooking>({
  name: 'cooking',
  recordIds: ({ planItemId }) => (planItemId ? [`PlanItemNode:${planItemId}`] : []),
  async send(cooking, post) {
    await post(COOKED_RECIPE_MUTATION, {
      ...cooking,
      confirmed: true,
      prompted: false,
      timeSpent: null,
    });
    return {};
  },
});
