import { createStore, del, get, keys, promisifyRequest } from 'idb-keyval';
import type { KeyValueStorage } from './keyValueStorage.types';

// Uses IndexedDB, because the cached server data can exceed the few megabytes of local storage.
const records = createStore('larderix', 'records');

export const keyValueStorage: KeyValueStorage = {
  getItem: async key => (await get<string>(key, records)) ?? null,
  setItem: (key, value) =>
    records('readwrite', store => {
      store.put(value, key);
      // Commits immediately, because changes would otherwise be lost when the page closes.
      store.transaction.commit();
      return promisifyRequest(store.transaction);
    }),
  removeItem: key => del(key, records),
  getAllKeys: () => keys<string>(records),
};
