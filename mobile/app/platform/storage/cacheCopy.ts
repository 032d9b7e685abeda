import type { CacheCopy } from './cacheCopy.types';
import { keyValueStorage } from './keyValueStorage';

const COPY = 'graphql-cache';

let last: Promise<unknown> = Promise.resolve();

/** Keeps the order, so that a slow write can't replace a later one. */
function inOrder(change: () => Promise<void>) {
  const done = last.then(change);
  last = done.catch(() => {});
  return done;
}

export const cacheCopy: CacheCopy = {
  read: () => keyValueStorage.getItem(COPY),
  write: pieces => inOrder(() => keyValueStorage.setItem(COPY, pieces.join(''))),
  remove: () => inOrder(() => keyValueStorage.removeItem(COPY)),
};
