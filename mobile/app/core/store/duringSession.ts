import { call, race, take } from 'typed-redux-saga';
import { LOGIN, LOGOUT } from '../actions/actionTypes';
import { logError } from '../logging/log';

/**
 * Runs `work` from each `LOGIN` to the next `LOGOUT`. If it throws, it starts again with the next
 * session; other flows continue.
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
