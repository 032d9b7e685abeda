import { keyValueStorage } from '../../platform/keyValueStorage';
import { secureStorage } from '../../platform/secureStorage';
import { settings } from '../../platform/settings';
import { type AppStore, setAppStore } from '../store/appStore';
import * as records from './records';

setAppStore({ dispatch: jest.fn() } as unknown as AppStore, { purge: async () => {} });

test('sign-in details of earlier versions are opened once and then kept in secure storage', async () => {
  jest.replaceProperty(
    settings,
    'legacyCredentialPassPhrase',
    'k3Jf9sQ2mZx7Lw1Tb8Vd4Rg6Hn0Yc5Ap3Ue9Ki2Mo',
  );
  await keyValueStorage.setItem(
    'STORE_CREDS_7_12',
    'U2FsdGVkX18C6jghrGnIAwG2Cw5uqyiyaXmIXaZO02XCs/nB1NHtNo0XX6br4uq6cKbYVb5nqy8jZnLTIDdC5Ve3mrjwA5Z5nNw7TBrEcG4=',
  );
  const credentials = { email: 'zoë@example.org', password: 'café 42' };
  expect(await records.getUserStoreCredentials('7', '12')).toEqual(credentials);
  expect(await keyValueStorage.getItem('STORE_CREDS_7_12')).toBeNull();
  expect(await records.getUserStoreCredentials('7', '12')).toEqual(credentials);
  expect(await records.getUserStoreCredentials('8', '12')).toBeNull();
});

test('sign-in details that cannot be opened stay where they are', async () => {
  await keyValueStorage.setItem('STORE_CREDS_7_13', 'U2FsdGVkX18C6jghrGnIAwG2Cw5uqyiy');
  await expect(records.getUserStoreCredentials('7', '13')).rejects.toThrow();
  expect(await keyValueStorage.getItem('STORE_CREDS_7_13')).not.toBeNull();
});

test('a token still being written when the user signs out is gone afterwards', async () => {
  await keyValueStorage.setItem('AUTH_TOKEN', 'left by an earlier version');
  const write = secureStorage.setItem;
  jest.spyOn(secureStorage, 'setItem').mockImplementationOnce(async (key, value) => {
    await new Promise(setImmediate);
    await write(key, value);
  });
  records.saveToken('abc');
  await records.signOut();
  expect(await records.getToken()).toBeNull();
  expect(await secureStorage.getItem('AUTH_TOKEN')).toBeNull();
  expect(await keyValueStorage.getItem('AUTH_TOKEN')).toBeNull();
});

test('a cleared web storage is an empty record, one never written is none', async () => {
  await records.saveWebStorage({}, 'https://shop.example');
  expect(await records.getWebStorage('https://shop.example')).toEqual({});
  expect(await records.getWebStorage('https://other.example')).toBeNull();
});
