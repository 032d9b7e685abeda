import { randomUUID } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { keyValueStorage } from './keyValueStorage';
import type { SecureStorage } from './secureStorage.types';

const INSTALLATION_KEY = 'SECURE_STORAGE_INSTALLATION';

// Keys may contain only letters, digits, ".", "-" and "_", but ours include web addresses.
const storeKey = (key: string) =>
  key.replace(/[^\w-]/g, character => `.${character.charCodeAt(0).toString(16)}.`);

async function nameInstallation() {
  const known = await keyValueStorage.getItem(INSTALLATION_KEY);
  if (known) return known;
  const name = randomUUID();
  await keyValueStorage.setItem(INSTALLATION_KEY, name);
  return name;
}

let installation: Promise<string> | undefined;

async function options(): Promise<SecureStore.SecureStoreOptions> {
  installation ??= nameInstallation().catch(error => {
    installation = undefined;
    throw error;
  });
  return {
    // The background import must read its records while the phone is locked.
    keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
    // iPhones keep the secrets of a removed application. With a new name, the next installation
    // doesn't find them.
    keychainService: await installation,
  };
}

const PAUSES_MS = [100, 400, 1500];

/**
 * A phone's key store sometimes fails for a moment. If its answer was given up, the user would be
 * taken for signed out.
 */
async function patiently<Result>(read: () => Promise<Result>) {
  for (const pause of PAUSES_MS) {
    try {
      return await read();
    } catch {
      await new Promise(resolve => setTimeout(resolve, pause));
    }
  }
  return read();
}

export const secureStorage: SecureStorage = {
  getItem: key => patiently(async () => SecureStore.getItemAsync(storeKey(key), await options())),
  setItem: async (key, value) => SecureStore.setItemAsync(storeKey(key), value, await options()),
  removeItem: async key => SecureStore.deleteItemAsync(storeKey(key), await options()),
};
