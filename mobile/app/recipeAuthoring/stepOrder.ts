import { change, changeOfList, defineChange } from '../core/data/change';
import { EDIT_RECIPE_DIRECTION_MUTATION } from '../recipes/catalog/recipeAuthoringCatalog';
import { RECIPE_QUERY, type RecipeDirectionEdge } from '../recipes/catalog/recipesCatalog';

type StepOrder = {
  recipeId: string;
  stepIds: readonly string[];
  /** The order before, so that a step that somebody else has moved stays there. */
  shownIds: readonly string[];
};

const shown = ({ recipeId, stepIds }: StepOrder) =>
  changeOfList(RECIPE_QUERY, recipe => {
    if (recipe.id !== recipeId) return recipe;
    const place = ({ node }: RecipeDirectionEdge) =>
      stepIds.includes(node.id) ? stepIds.indexOf(node.id) : stepIds.length;
    const edges = [...recipe.recipedirectionSet.edges].sort((a, b) => place(a) - place(b));
    return { ...recipe, recipedirectionSet: { ...recipe.recipedirectionSet, edges } };
  });

const STEP_ORDER = defineChange<StepOrder>({
  name: 'order of steps',
  recordIds: ({ recipeId }) => [`RecipeNode:${recipeId}`],
  show: changes => changes.map(shown),
  send: ({ recipeId, stepIds, shownIds }, post) =>
    post(EDIT_RECIPE_DIRECTION_MUTATION, {
      recipeId,
      orderedRecipeDirectionIds: [...stepIds],
      shownRecipeDirectionIds: [...shownIds],
    }),
});

type Steps = readonly RecipeDirectionEdge[];
const idsOf = (steps: Steps) => steps.map(({ node }) => node.id);

export const orderSteps = (recipeId: string, before: Steps, after: Steps) =>
  change(STEP_ORDER, { recipeId, stepIds: idsOf(after), shownIds: idsOf(before) });
