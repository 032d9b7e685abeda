import type { SecureStoreOptions } from 'expo-secure-store';
import { memoryStorage } from '../../../jest/memoryStorage';

jest.unmock('./secureStorage');
const mockRecords = memoryStorage();
jest.mock('./keyValueStorage', () => ({ keyValueStorage: mockRecords }));
// An iPhone's keychain. It keeps its contents after the application is removed, and returns them
// for the same service.
const mockKeychain = memoryStorage();
jest.mock('expo-secure-store', () => ({
  getItemAsync: (key: string, { keychainService }: SecureStoreOptions) =>
    mockKeychain.getItem(`${keychainService} ${key}`),
  setItemAsync: (key: string, value: string, { keychainService }: SecureStoreOptions) =>
    mockKeychain.setItem(`${keychainService} ${key}`, value),
}));

async function startApplication() {
  jest.resetModules();
  return (await import('./secureStorage')).secureStorage;
}

test('a new installation doesn’t read the secrets of a former one', async () => {
  await (await startApplication()).setItem('AUTH_TOKEN', 'secret');
  expect(await (await startApplication()).getItem('AUTH_TOKEN')).toBe('secret');

  for (const key of await mockRecords.getAllKeys()) await mockRecords.removeItem(key);
  expect(await (await startApplication()).getItem('AUTH_TOKEN')).toBeNull();
});
