import { call, takeEvery } from 'typed-redux-saga';
import { STORED_FIELDS_READ } from '../../../actions/actionTypes';
import { appStore } from '../../../store/appStore';
import { duringSession } from '../../../store/duringSession';
import { persistor } from '../requests/client';
import { updateEarlierChanges } from './earlierVersions';
import { sendChanges } from './sendChanges';
import { showChanges } from './showChanges';
import { allUnsent, whenChangesAreRead } from './unsentChanges';

function* bringBackChanges() {
  yield* call(updateEarlierChanges);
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

/** Sends what was changed without a connection, even if nobody opens the application again. */
export async function sendChangesInBackground() {
  await whenChangesAreRead();
  updateEarlierChanges();
  if (!appStore.getState().authProps.loggedIn || allUnsent().length === 0) return;
  await sendChanges();
  // Otherwise, the next start would show the lists as they were before these changes.
  await persistor.persist();
}
