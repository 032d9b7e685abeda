import { login, logUserOut } from '../actions/sessionActions';
import { duringSession } from './duringSession';
import { startFlow } from './testing';

test('a task that failed in one session is started again in the next', () => {
  const started = jest.fn(() => {
    throw new Error('out of milk');
  });
  const store = startFlow(() => duringSession(started));
  for (const action of [login(), logUserOut(), login()]) store.dispatch(action);
  expect(started).toHaveBeenCalledTimes(2);
});
