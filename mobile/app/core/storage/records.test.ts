import { settings } from '../../platform/settings/settings';
import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import * as records from './records';

test('sign-in details of earlier versions are decrypted once and moved to the secure storage', async () => {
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

test('sign-in details that can’t be decrypted are kept', async () => {
  await keyValueStorage.setItem('STORE_CREDS_7_13', 'U2FsdGVkX18C6jghrGnIAwG2Cw5uqyiy');
  await expect(records.getUserStoreCredentials('7', '13')).rejects.toThrow();
  expect(await keyValueStorage.getItem('STORE_CREDS_7_13')).not.toBeNull();
});

test('a cleared web storage returns an empty record, and an unused one returns none', async () => {
  await records.saveWebStorage({}, 'https://shop.example');
  expect(await records.getWebStorage('https://shop.example')).toEqual({});
  expect(await records.getWebStorage('https://other.example')).toBeNull();
});
