import type { InMemoryCache, NormalizedCacheObject } from '@apollo/client';
import { appState } from '../../platform/appState';
import { keyValueStorage } from '../../platform/keyValueStorage';
import { logError } from '../logging/log';
import { inTurn } from '../storage/inTurn';
import { agesToStore, restoreAges } from './newestAnswers';

const STORED_CACHE = 'graphql-cache';
const MAX_STORED_CHARACTERS = 100_000_000;

/**
 * The session token is stored in secure storage only. It becomes null here, since a missing field
 * would make the cached user incomplete.
 */
function withoutToken(records: NormalizedCacheObject) {
  return Object.fromEntries(
    Object.entries(records).map(([id, record]) => [
      id,
      record?.token ? { ...record, token: null } : record,
    ]),
  );
}

export function persistCache(cache: InMemoryCache) {
  const changeCopy = inTurn();

  const purge = () => changeCopy(() => keyValueStorage.removeItem(STORED_CACHE));

  const persist = () => {
    const copy = JSON.stringify({ ...withoutToken(cache.extract()), answerAges: agesToStore() });
    if (copy.length > MAX_STORED_CHARACTERS) return purge();
    return changeCopy(() => keyValueStorage.setItem(STORED_CACHE, copy));
  };

  const restore = async () => {
    const copy = await keyValueStorage.getItem(STORED_CACHE);
    if (!copy) return;
    const { answerAges, ...records } = JSON.parse(copy);
    cache.restore(records);
    // Copies of earlier versions have none.
    if (answerAges) restoreAges(answerAges);
  };

  appState.onChange(state => {
    if (state === 'background') persist().catch(logError);
  });

  return { persist, purge, restore };
}
