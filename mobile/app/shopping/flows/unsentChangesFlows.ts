import { all, call, takeEvery } from 'typed-redux-saga';
import { duringSession } from '../../core/session/duringSession';
import { STORED_FIELDS_READ } from '../../core/store/storedSlices';
import { saveTicks, showTicks } from '../../shoppingList/ticks';
import { saveAdditions } from '../additions';

function* bringBackChanges() {
  yield* call(showTicks);
  yield* all([call(saveTicks), call(saveAdditions)]);
}

/** What was ticked or added without a connection before the application was closed. */
function* unsentChangesFlow() {
  yield* takeEvery(STORED_FIELDS_READ, bringBackChanges);
  yield* call(bringBackChanges);
}

export function* rootUnsentChanges() {
  yield* duringSession(unsentChangesFlow);
}
