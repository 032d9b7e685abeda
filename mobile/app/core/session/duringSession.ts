import { call, race, take } from 'typed-redux-saga';
import { LOGIN, LOGOUT } from '../actions/actionTypes';

/** Runs `work` from each `LOGIN` on; the `LOGOUT` after it stops what still runs. */
export function* duringSession(work: () => Generator) {
  while (true) {
    yield* take(LOGIN);
    yield* race([call(work), take(LOGOUT)]);
  }
}
