import { all, call, delay, take, takeLatest } from 'typed-redux-saga';
import { updateCartIngredients } from '../../carts/preferStore';
import { lazySheet } from '../../components/sheets/lazySheet';
import { LOGOUT, PROMPT_UPDATE_PANTRY } from '../../core/actions/actionTypes';
import { readNow } from '../../core/data/read';
import { CHANGES_OF_UNSENT } from '../../core/data/unsent';
import { logError } from '../../core/logging/log';
import { canPrompt } from '../../core/session/canPrompt';
import { waitToPrompt } from '../../core/session/waitToPrompt';
import { openSheet } from '../../core/sheets';
import { duringSession } from '../../core/store/duringSession';
import { PROMPT_UPDATE_PANTRY_QUERY } from '../catalog/purchasesCatalog';
import { updateHeldIngredients } from '../heldIngredients';

const PromptUpdatePantry = lazySheet(
  'PromptUpdatePantry',
  () => import('../components/PromptUpdatePantry'),
);

const readSuggestion = () => readNow(PROMPT_UPDATE_PANTRY_QUERY);

/** Once per session, asks the user to check the pantry if the back end suggests it. */
function* promptUpdatePantryFlow() {
  yield* take(PROMPT_UPDATE_PANTRY);
  try {
    while (yield* waitToPrompt()) {
      const { promptUpdatePantry } = yield* call(readSuggestion);
      const { lastUpdated, purchases } = promptUpdatePantry ?? {};
      if (!lastUpdated || !purchases?.length) return;

      // Until another sheet closes, a housemate may have put the pantry in order.
      if (!canPrompt()) continue;
      openSheet(<PromptUpdatePantry lastUpdated={lastUpdated} purchases={purchases} />);
      return;
    }
  } catch (error) {
    logError(error);
  }
}

/** A recipe needn't follow each of several quick presses. */
const AT_REST_MS = 300;

/**
 * Recipes and filters read the food in the pantry and in the cart from the store. The answers of the
 * back end get there by themselves, but what the user changes doesn't.
 */
function* followOwnChangesFlow() {
  yield* takeLatest(CHANGES_OF_UNSENT, function* () {
    yield* delay(AT_REST_MS);
    yield* call(updateHeldIngredients);
    yield* call(updateCartIngredients);
  });
  yield* take(LOGOUT);
}

export function* rootPurchases() {
  yield* duringSession(function* () {
    yield* all([call(promptUpdatePantryFlow), call(followOwnChangesFlow)]);
  });
}
