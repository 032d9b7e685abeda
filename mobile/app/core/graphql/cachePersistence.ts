import type { InMemoryCache, NormalizedCacheObject } from '@apollo/client';
import { appState } from '../../platform/appState';
import { keyValueStorage } from '../../platform/keyValueStorage';
import { logError } from '../logging/log';

const STORED_CACHE = 'graphql-cache';
const MAX_STORED_CHARACTERS = 100_000_000;

/** The session token lives in secure storage only. Null keeps the cached user complete. */
function withoutToken(records: NormalizedCacheObject) {
  return Object.fromEntries(
    Object.entries(records).map(([id, record]) => [
      id,
      record?.token ? { ...record, token: null } : record,
    ]),
  );
}

export function persistCache(cache: InMemoryCache) {
  let lastStep: Promise<unknown> = Promise.resolve();
  /** One after the other: a copy still being written can't outlive a purge. */
  const inTurn = (step: () => Promise<void>) => {
    const done = lastStep.then(step);
    lastStep = done.catch(() => {});
    return done;
  };

  const purge = () => inTurn(() => keyValueStorage.removeItem(STORED_CACHE));

  const persist = () => {
    const copy = JSON.stringify(withoutToken(cache.extract()));
    if (copy.length > MAX_STORED_CHARACTERS) return purge();
    return inTurn(() => keyValueStorage.setItem(STORED_CACHE, copy));
  };

  const restore = async () => {
    const copy = await keyValueStorage.getItem(STORED_CACHE);
    if (copy) cache.restore(JSON.parse(copy));
  };

  appState.onChange(state => {
    if (state === 'background') persist().catch(logError);
  });

  return { persist, purge, restore };
}
