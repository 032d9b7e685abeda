import { call, take } from 'typed-redux-saga';
import { PROMPT_UPDATE_PANTRY } from '../../core/actions/actionTypes';
import { readNow } from '../../core/data/read';
import { logError } from '../../core/logging/log';
import { canPrompt } from '../../core/session/canPrompt';
import { waitToPrompt } from '../../core/session/waitToPrompt';
import { openSheet } from '../../core/sheets';
import { duringSession } from '../../core/store/duringSession';
import { PROMPT_UPDATE_PANTRY_QUERY } from '../catalog/purchasesCatalog';
import { PromptUpdatePantry } from '../components/PromptUpdatePantry';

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

export function* rootPurchases() {
  yield* duringSession(promptUpdatePantryFlow);
}
