import { all, call, delay, put, race, take } from 'typed-redux-saga';
import { lazySheet } from '../../components/sheets/lazySheet';
import { CLOSE_MODAL } from '../../core/actions/actionTypes';
import { promptUpdatePantry } from '../../core/actions/pantryActions';
import {
  PROMPT_TO_RATE_COOKED_RECIPE,
  type promptToRateCookedRecipe,
} from '../../core/actions/recipeActions';
import { readNow } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { FIRST_SIGHT_MS, waitToPrompt } from '../../core/session/waitToPrompt';
import { closeSheet, openSheet } from '../../core/sheets';
import { duringSession } from '../../core/store/duringSession';
import { onEach } from '../../core/store/onEach';
import { knownUser } from '../../core/user/currentUser';
import { askWhetherCooked } from '../../recipes/askWhetherCooked';
import { COOKED_RECIPE_QUERY } from '../../recipes/catalog/cookedRecipesCatalog';
import { USER_REVIEW_QUERY } from '../catalog/reviewsCatalog';

const RateRecipeModal = lazySheet('RateRecipeModal', () => import('../components/RateRecipeModal'));

const COOKED_AFTER_S = 150;
/**
 * The sheet that the user has finished with "Done" closes after this time, even if the back end
 * hasn't answered.
 */
const LONGEST_WAIT_MS = 2000;

const readUnconfirmed = () =>
  readNow(COOKED_RECIPE_QUERY, { timeSpent: COOKED_AFTER_S, confirmed: false });

/**
 * At the start of a session, asks whether the user has cooked a recipe or, if there is none,
 * whether the pantry is up to date.
 */
function* promptUnconfirmedCookedRecipe() {
  yield* delay(FIRST_SIGHT_MS);
  try {
    const { userCookedRecipes } = yield* call(readUnconfirmed);
    const latest = userCookedRecipes.edges[0]?.node;
    if (latest && !latest.prompted) {
      if (yield* waitToPrompt()) askWhetherCooked(latest.recipe);
      return;
    }
  } catch (error) {
    logError(error);
  }
  yield* put(promptUpdatePantry());
}

const readOwnReview = (recipeId: string) => readNow(USER_REVIEW_QUERY, { recipeId });

function* promptToRateTask({ payload: { recipe } }: ReturnType<typeof promptToRateCookedRecipe>) {
  if (recipe.publishedBy && recipe.publishedBy.id === knownUser()?.id) {
    closeSheet();
    return;
  }
  const { review, isClosed } = yield* race({
    review: call(readOwnReview, recipe.id),
    isClosed: take(CLOSE_MODAL),
    isLate: delay(LONGEST_WAIT_MS),
  });
  if (isClosed) return;
  const isUnrated = review && !review.userReview;
  if (isUnrated) openSheet(<RateRecipeModal recipe={recipe} />);
  else closeSheet();
}

/**
 * After cooking, the sheet about the pantry is replaced by the invitation to rate the recipe, or
 * closes.
 */
function* promptToRateCookedRecipeFlow() {
  yield* onEach(PROMPT_TO_RATE_COOKED_RECIPE, promptToRateTask, closeSheet);
}

export function* rootCookedRecipes() {
  yield* all([
    call(duringSession, promptUnconfirmedCookedRecipe),
    call(duringSession, promptToRateCookedRecipeFlow),
  ]);
}
