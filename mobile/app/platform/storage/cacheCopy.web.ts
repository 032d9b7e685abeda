import { createStore, promisifyRequest } from 'idb-keyval';
import type { CacheCopy } from './cacheCopy.types';

// In a database of its own: otherwise, what the user does would be stored after the copy, and a
// page that closes meanwhile would lose it.
const pieces = createStore('larderix-cache', 'pieces');

const earlierRecords = createStore('larderix', 'records');
const EARLIER_COPY = 'graphql-cache';
const EARLIER_PIECES = IDBKeyRange.bound([EARLIER_COPY], [EARLIER_COPY, []]);

/** Versions before 2027 stored the copy among the other records, as a whole or in pieces. */
const readEarlierCopy = () =>
  earlierRecords('readonly', async store => {
    const text = promisifyRequest<string | undefined>(store.get(EARLIER_COPY));
    const parts = promisifyRequest<string[]>(store.getAll(EARLIER_PIECES));
    return (await text) ?? (await parts).join('');
  });

const removeEarlierCopy = () =>
  earlierRecords('readwrite', store => {
    store.delete(EARLIER_COPY);
    store.delete(EARLIER_PIECES);
    return promisifyRequest(store.transaction);
  });

/** Undefined unless a copy is being written. */
let writing: IDBTransaction | undefined;

function giveUpWriting() {
  try {
    writing?.abort();
  } catch {
    // All of it is written.
  }
}

/**
 * Replaces the copy either completely or not at all. One that is still being written is given up.
 */
async function replaceCopy(write: (store: IDBObjectStore) => void) {
  let own: IDBTransaction | undefined;
  try {
    await pieces('readwrite', store => {
      giveUpWriting();
      own = store.transaction;
      writing = own;
      store.clear();
      write(store);
      return promisifyRequest(own);
    });
  } catch (error) {
    // A later copy has replaced this one.
    if (writing === own) throw error;
  } finally {
    if (writing === own) writing = undefined;
  }
}

/** Writes one piece after the other, so that presses are answered in between. */
function putPieces(store: IDBObjectStore, parts: readonly string[], place = 0) {
  const request = store.put(parts[place], place);
  const putNext = () => putPieces(store, parts, place + 1);
  // Commits immediately, because the copy would otherwise be lost when the page closes.
  if (place + 1 === parts.length) store.transaction.commit();
  // A closing page doesn't wait.
  else if (document.hidden) putNext();
  else request.onsuccess = putNext;
}

/** About as many as a weak phone reads without holding up a press. */
const PIECES_READ_AT_ONCE = 8;

const readPieces = () =>
  pieces('readonly', async store => {
    const parts: string[] = [];
    let read: string[];
    do {
      const next = IDBKeyRange.lowerBound(parts.length);
      read = await promisifyRequest<string[]>(store.getAll(next, PIECES_READ_AT_ONCE));
      parts.push(...read);
    } while (read.length === PIECES_READ_AT_ONCE);
    return parts;
  });

export const cacheCopy: CacheCopy = {
  // Async, because reaching the storage throws at once if the user's settings forbid it.
  async read() {
    const parts = await readPieces();
    return parts.join('') || (await readEarlierCopy()) || null;
  },
  async write(parts) {
    await replaceCopy(store => putPieces(store, parts));
    await removeEarlierCopy();
  },
  async remove() {
    await Promise.all([replaceCopy(() => {}), removeEarlierCopy()]);
  },
};
