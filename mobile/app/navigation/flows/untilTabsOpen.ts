import { take } from 'typed-redux-saga';
import { LOGIN, SCREEN_CHANGED } from '../../core/actions/actionTypes';
import { areTabsOpen } from '../../core/navigation/navigationState';
import { knownUser } from '../../core/user/currentUser';

/**
 * Waits for the tabs of a session. They replace all open screens, so one that opened earlier would
 * disappear.
 */
export function* untilTabsOpen() {
  while (!knownUser() || !areTabsOpen()) yield* take([LOGIN, SCREEN_CHANGED]);
}
