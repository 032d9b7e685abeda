import { startFlow } from '../core/store/testing';
import { secureStorage } from '../platform/secureStorage';
import { restoreSession } from './prepare';

test('a storage that fails does not hold the start back, a stored token opens the session', async () => {
  const store = startFlow(function* () {});
  jest.spyOn(secureStorage, 'getItem').mockRejectedValueOnce(new Error('no key'));
  await restoreSession();
  expect(store.getState().authProps.loggedIn).toBe(false);

  await secureStorage.setItem('AUTH_TOKEN', 'abc');
  await restoreSession();
  expect(store.getState().authProps.loggedIn).toBe(true);
});
