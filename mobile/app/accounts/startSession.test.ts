/*
 * Checks that `startSession` dispatches `LOGIN` only if the user is still signed in after the wait
 * for the navigator.
 */
import { takeEvery } from 'typed-redux-saga';
import { LOGIN } from '../core/actions/actionTypes';
import { changeLoginState } from '../core/actions/sessionActions';
import { NavigationService } from '../core/navigation/navigationService';
import { startFlow } from '../core/store/testing';
import { rosa } from '../core/user/testing';
import { startSession } from './startSession';

test.each([
  ['starts', true, 1],
  ['doesn’t start if it has expired meanwhile', false, 0],
])('a stored session %s', async (_, isSignedIn, times) => {
  const onLogin = jest.fn();
  const store = startFlow(function* countLogins() {
    yield* takeEvery(LOGIN, onLogin);
  });
  NavigationService.setNavigator({ isReady: () => true } as never);
  store.dispatch(changeLoginState(true, 'token'));
  const start = startSession(rosa);
  // `startSession` is already running but waits for at least one timer, so this change arrives
  // before it reads the state.
  store.dispatch(changeLoginState(isSignedIn));
  await start;
  expect(onLogin).toHaveBeenCalledTimes(times);
});
