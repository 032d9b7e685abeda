import * as SecureStore from 'expo-secure-store';
import type { SecureStorage } from './secureStorage.types';

// The store takes letters, digits, ".", "-" and "_" in keys; ours also hold web addresses.
const storeKey = (key: string) =>
  key.replace(/[^\w-]/g, character => `.${character.charCodeAt(0).toString(16)}.`);

// The background import reads its records while the phone is locked.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

export const secureStorage: SecureStorage = {
  getItem: key => SecureStore.getItemAsync(storeKey(key), options),
  setItem: (key, value) => SecureStore.setItemAsync(storeKey(key), value, options),
  removeItem: key => SecureStore.deleteItemAsync(storeKey(key), options),
};
