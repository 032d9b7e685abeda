import { call, put, take } from 'typed-redux-saga';
import { APP_READY } from '../core/actions/actionTypes';
import { openModal } from '../core/actions/modalActions';
import { graphql } from '../core/data/graphql';
import { readNow } from '../core/data/read';
import { logError } from '../core/logging/log';
import { applicationVersion } from '../platform/settings/applicationVersion';

export const MIN_VERSION_QUERY = graphql(`
  query minVersionQuery {
    minVersion
  }
`);

/** Compares the versions part by part, because 7.12 is newer than 7.2. */
export function isOlderVersion(version: string, minimum: string) {
  const parts = version.split('.').map(Number);
  const minimumParts = minimum.split('.').map(Number);
  const decisive = minimumParts.findIndex((part, position) => part !== (parts[position] ?? 0));
  return decisive >= 0 && (parts[decisive] ?? 0) < minimumParts[decisive];
}

/** Checks once in each run of the application. */
function* promptToUpdateFlow() {
  yield* take(APP_READY);
  try {
    const { minVersion } = yield* call(() => readNow(MIN_VERSION_QUERY));
    if (!applicationVersion || !isOlderVersion(applicationVersion, `${minVersion ?? 0}`)) {
      return;
    }
    const { TimeToUpdateContainer } = yield* call(() => import('./TimeToUpdateContainer'));
    yield* put(openModal({ content: <TimeToUpdateContainer /> }));
  } catch (error) {
    logError(error);
  }
}

export function* rootUpdate() {
  yield* promptToUpdateFlow();
}
