import { call, takeEvery } from 'typed-redux-saga';
import { duringSession } from '../session/duringSession';
import { STORED_FIELDS_READ } from '../store/storedSlices';
import { moveEarlierChanges } from './earlierVersions';
import { sendChanges } from './sendChanges';
import { showChanges } from './showChanges';

function* bringBackChanges() {
  yield* call(moveEarlierChanges);
  yield* call(() => showChanges());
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
