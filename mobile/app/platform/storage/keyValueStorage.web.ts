import { createStore, keys, promisifyRequest } from 'idb-keyval';
import type { KeyValueStorage } from './keyValueStorage.types';

// Uses IndexedDB, because the cached server data can exceed the few megabytes of local storage.
const records = createStore('larderix', 'records');

/** The pieces of a text have the keys `[key, 0]`, `[key, 1]` and so on. */
const piecesOf = (key: string) => IDBKeyRange.bound([key], [key, []]);

/**
 * Writes one piece after the other, so that presses are answered in between. All belong to one
 * transaction: either all are stored or none.
 */
function putPieces(store: IDBObjectStore, key: string, pieces: readonly string[], place = 0) {
  const request = store.put(pieces[place], [key, place]);
  const putNext = () => putPieces(store, key, pieces, place + 1);
  // Commits immediately, because changes would otherwise be lost when the page closes.
  if (place + 1 === pieces.length) store.transaction.commit();
  // A closing page doesn't wait.
  else if (document.hidden) putNext();
  else request.onsuccess = putNext;
}

export const keyValueStorage: KeyValueStorage = {
  // Async, because reaching the storage throws at once if the user's settings forbid it.
  getItem: async key =>
    records('readonly', async store => {
      const text = promisifyRequest<string | undefined>(store.get(key));
      const pieces = promisifyRequest<string[]>(store.getAll(piecesOf(key)));
      // An earlier version writes the text as a whole, and leaves outdated pieces.
      return (await text) ?? ((await pieces).join('') || null);
    }),
  setItem: async (key, value) =>
    records('readwrite', store => {
      if (typeof value === 'string') {
        store.put(value, key);
        store.transaction.commit();
      } else {
        store.delete(key);
        store.delete(piecesOf(key));
        putPieces(store, key, value);
      }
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
      store.delete(piecesOf(key));
      return promisifyRequest(store.transaction);
    }),
  getAllKeys: async () => (await keys(records)).filter(key => typeof key === 'string'),
};
