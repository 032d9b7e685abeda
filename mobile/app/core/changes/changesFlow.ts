import { call, takeEvery } from 'typed-redux-saga';
import { duringSession } from '../session/duringSession';
import { STORED_FIELDS_READ } from '../store/storedSlices';
import { sendChanges, showUnsentChanges } from './change';
import { moveEarlierChanges } from './earlierVersions';

function* bringBackChanges() {
  yield* call(moveEarlierChanges);
  yield* call(showUnsentChanges);
  yield* call(sendChanges);
}

/**
 * Sends what was changed without a connection before the application was closed, or the session
 * expired.
 */
export function* rootChanges() {
  yield* duringSession(function* () {
    yield* takeEvery(STORED_FIELDS_READ, bringBackChanges);
    yield* call(bringBackChanges);
  });
}
