import { call, race, take } from 'typed-redux-saga';
import { LOGIN, LOGOUT } from '../actions/actionTypes';
import { logError } from '../logging/log';

/**
 * Runs `work` from each `LOGIN` until the next `LOGOUT`. If it fails, it starts again with the next
 * session; other flows are not affected.
 */
export function* duringSession(work: () => Generator) {
  while (true) {
    yield* take(LOGIN);
    try {
      yield* race([call(work), take(LOGOUT)]);
    } catch (error) {
      logError(error);
    }
  }
}
