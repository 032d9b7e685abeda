import { createStore, del, get, keys, set } from 'idb-keyval';
import type { KeyValueStorage } from './keyValueStorage.types';

// The browser's local storage holds a few megabytes, the cached server data can be larger.
const records = createStore('larderix', 'records');

export const keyValueStorage: KeyValueStorage = {
  getItem: async key => (await get<string>(key, records)) ?? null,
  setItem: (key, value) => set(key, value, records),
  removeItem: key => del(key, records),
  getAllKeys: () => keys<string>(records),
};
