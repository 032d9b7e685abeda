import { buffers, eventChannel } from 'redux-saga';
import { call, delay, join, takeLatest } from 'typed-redux-saga';
import { followAnswer, readOnce } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { isOffline } from '../../core/utils/offline';
import type { PlanNode } from '../../plans/catalog/planFields';
import { PLAN_CATEGORIES_QUERY, PLAN_QUERY } from '../../plans/catalog/plansCatalog';
import { PlanItemStatus } from '../../plans/planValues';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';

/** By then, the first screens have read what they need. */
const SCREENS_ARE_READY_MS = 10_000;
/** Longer than quick changes of the plan take, and long enough for presses between two answers. */
const BETWEEN_RECIPES_MS = 1000;
const RETRY_MS = 60_000;

const plannedRecipeIds = (plan?: PlanNode | null) =>
  (plan?.planitemSet.edges ?? []).flatMap(({ node: { recipe, status } }) =>
    recipe && status !== PlanItemStatus.CONSUMED ? recipe.id : [],
  );

function* readRecipes({ plan }: { plan?: PlanNode | null }) {
  yield* call(readCategories);
  for (const id of plannedRecipeIds(plan)) {
    let isRead = false;
    while (!isRead) {
      yield* delay(BETWEEN_RECIPES_MS);
      // A recipe that was deleted or can't be read mustn't keep the others waiting.
      isRead = yield* call(() =>
        readOnce(RECIPE_QUERY, { id }).then(
          () => true,
          error => !isOffline(error),
        ),
      );
      if (!isRead) yield* delay(RETRY_MS);
    }
  }
}

const readPlan = () => readOnce(PLAN_QUERY).catch(logError);
/** The plan's screen needs them, too, and may not have been open yet. */
const readCategories = () => readOnce(PLAN_CATEGORIES_QUERY).catch(logError);

/**
 * People open their planned recipes in shops, where there is often no connection. So
 * they are read before.
 */
export function* readPlannedRecipesFlow() {
  yield* delay(SCREENS_ARE_READY_MS);
  yield* call(readPlan);
  const plans = eventChannel<{ plan?: PlanNode | null }>(
    emit => followAnswer(PLAN_QUERY, emit),
    buffers.sliding(1),
  );
  try {
    yield* join(yield* takeLatest(plans, readRecipes));
  } finally {
    plans.close();
  }
}
