import { keyValueStorage } from '../../platform/storage/keyValueStorage';
import { secureStorage } from '../../platform/storage/secureStorage';
import { startFlow } from '../store/testing';
import { getToken, saveToken, signOut } from './sessionToken';

test('a token that is still being stored while the user signs out is removed', async () => {
  startFlow(function* idle() {});
  await keyValueStorage.setItem('AUTH_TOKEN', 'left by an earlier version');
  const write = secureStorage.setItem;
  jest.spyOn(secureStorage, 'setItem').mockImplementationOnce(async (key, value) => {
    await new Promise(setImmediate);
    await write(key, value);
  });
  saveToken('abc');
  await signOut();
  expect(await getToken()).toBeNull();
  expect(await secureStorage.getItem('AUTH_TOKEN')).toBeNull();
  expect(await keyValueStorage.getItem('AUTH_TOKEN')).toBeNull();
});
