import { call, race, take } from 'typed-redux-saga';
import { LOGIN, LOGOUT } from '../actions/actionTypes';
import { logError } from '../logging/log';

/**
 * Runs `work` from each `LOGIN` on; the `LOGOUT` after it stops what still runs. What fails ends
 * with its session and takes nothing with it.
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
