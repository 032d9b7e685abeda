import Storage from 'expo-sqlite/kv-store';
import type { KeyValueStorage } from './keyValueStorage.types';

export const keyValueStorage: KeyValueStorage = {
  getItem: key => Storage.getItemAsync(key),
  setItem: (key, value) => Storage.setItemAsync(key, value),
  updateItem: (key, change) => Storage.setItemAsync(key, change(null)),
  removeItem: async key => {
    await Storage.removeItemAsync(key);
  },
  getAllKeys: () => Storage.getAllKeysAsync(),
};
