import { createStore, del, get, keys, promisifyRequest } from 'idb-keyval';
import type { KeyValueStorage } from './keyValueStorage.types';

// The browser's local storage holds a few megabytes, the cached server data can be larger.
const records = createStore('larderix', 'records');

export const keyValueStorage: KeyValueStorage = {
  getItem: async key => (await get<string>(key, records)) ?? null,
  setItem: (key, value) =>
    records('readwrite', store => {
      store.put(value, key);
      // What is saved while the page closes is lost unless it is committed at once.
      store.transaction.commit();
      return promisifyRequest(store.transaction);
    }),
  removeItem: key => del(key, records),
  getAllKeys: () => keys<string>(records),
};
