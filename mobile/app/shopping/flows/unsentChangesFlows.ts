import { call, takeEvery } from 'typed-redux-saga';
import { duringSession } from '../../core/session/duringSession';
import { STORED_FIELDS_READ } from '../../core/store/storedSlices';
import { saveListChanges, showListChanges } from '../../shoppingList/changes/saveListChanges';

function* bringBackChanges() {
  yield* call(() => showListChanges());
  yield* call(() => saveListChanges());
}

/**
 * Sends changes that were made without a connection before the application was closed, or the
 * session expired.
 */
function* unsentChangesFlow() {
  yield* takeEvery(STORED_FIELDS_READ, bringBackChanges);
  yield* call(bringBackChanges);
}

export function* rootUnsentChanges() {
  yield* duringSession(unsentChangesFlow);
}
