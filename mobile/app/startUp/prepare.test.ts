import { client, persistor } from '../core/data/client';
import { saveToken, signOut } from '../core/storage/sessionToken';
import { settled, startFlow } from '../core/store/testing';
import { recordOf } from '../core/store/unsentRecords';
import { knownUser } from '../core/user/currentUser';
import { knowRosa } from '../core/user/testing';
import { alert } from '../platform/controls/alert';
import { keyValueStorage } from '../platform/storage/keyValueStorage';
import { secureStorage } from '../platform/storage/secureStorage';
import { restoreSession } from './prepare';

jest.mock('../platform/controls/alert');

test('a stored token opens the session, and whoever can’t be recognised reads why', async () => {
  const store = startFlow(function* () {});
  jest.spyOn(secureStorage, 'getItem').mockRejectedValueOnce(new Error('no key'));
  await restoreSession();
  expect(store.getState().authProps.loggedIn).toBe(false);
  expect(alert).toHaveBeenCalledWith('You’re still logged in', expect.anything());

  await secureStorage.setItem('AUTH_TOKEN', 'abc');
  await restoreSession();
  expect(store.getState().authProps.loggedIn).toBe(true);
});

test('what an earlier version kept for the next sign-in is there at that sign-in', async () => {
  startFlow(function* () {});
  const work = JSON.stringify({ unsent: [{ key: 'eggs', madeAt: 1, kind: 'list', data: {} }] });
  const expired = { userId: 'grace', records: [['changes', work]] };
  await keyValueStorage.setItem('UNSENT_WORK', JSON.stringify(expired));
  await signOut();
  await restoreSession();
  await settled();
  expect(await keyValueStorage.getItem(recordOf('changes', 'grace'))).toContain('eggs');
});

test('the data of a former session are removed, even if signing out was interrupted', async () => {
  startFlow(function* () {});
  await saveToken('abc');
  knowRosa();
  await persistor.persist();
  await client.clearStore();
  await restoreSession();
  expect(knownUser()?.firstName).toBe('Rosa');

  await signOut();
  await restoreSession();
  expect(knownUser()).toBeUndefined();
});
