import { createStore, keys, promisifyRequest } from 'idb-keyval';
import type { KeyValueStorage } from './keyValueStorage.types';

const records = createStore('larderix', 'records');

export const keyValueStorage: KeyValueStorage = {
  // Async, because reaching the storage throws at once if the user's settings forbid it.
  getItem: async key =>
    records('readonly', async store => (await promisifyRequest(store.get(key))) ?? null),
  setItem: async (key, value) =>
    records('readwrite', store => {
      store.put(value, key);
      // Commits immediately, because changes would otherwise be lost when the page closes.
      store.transaction.commit();
      return promisifyRequest(store.transaction);
    }),
  updateItem: async (key, change) =>
    records('readwrite', store => {
      const request = store.get(key);
      request.onsuccess = () => {
        store.put(change(request.result ?? null), key);
        store.transaction.commit();
      };
      return promisifyRequest(store.transaction);
    }),
  removeItem: async key =>
    records('readwrite', store => {
      store.delete(key);
      return promisifyRequest(store.transaction);
    }),
  getAllKeys: async () => (await keys(records)).filter(key => typeof key === 'string'),
};
