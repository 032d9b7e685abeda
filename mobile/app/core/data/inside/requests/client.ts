import { ApolloClient, ApolloLink } from '@apollo/client';
import { logError } from '../../../logging/log';
import { createCache } from '../cache/cache';
import { forgetUnusedAnswers } from '../cache/usedAnswers';
import { householdChanged } from '../upToDate/answerVersions';
import { forgetAnswers } from '../upToDate/cachedAnswers';
import { startNewSession } from '../upToDate/dropLateAnswers';
import { persistCache } from './cachePersistence';
import { createLinks } from './links';
import { tellQueriesTogether } from './tellTogether';

tellQueriesTogether();

export const cache = createCache();

/** The copy of the cache in the device's storage: `persist` saves it now, `purge` deletes it. */
export const persistor = persistCache(cache);

export const client = new ApolloClient({
  cache,
  link: ApolloLink.from([persistor.noteAnswers, createLinks()]),
  // `newestAnswers` merges equal queries instead, because it knows when an answer is outdated.
  queryDeduplication: false,
  // `loading` is true only until the first answer, so that a list stays on screen during a refresh.
  defaultOptions: { watchQuery: { notifyOnNetworkStatusChange: false } },
  devtools: { enabled: true },
});

/** Restores the cache of the last run. No query may be sent before that. */
export async function initializeGraphqlClient() {
  try {
    await persistor.restore();
  } catch (error) {
    logError(error);
  }
  return client;
}

/** What the cache knows about the user alone. */
const OF_THE_USER = ['me', 'socialNetwork', 'connectStoresOnboardingEnabled'];

/** Deletes the data of the household that the user has left. */
function forgetHousehold() {
  cache.modify({
    id: 'ROOT_QUERY',
    fields: (known, { fieldName, DELETE }) => (OF_THE_USER.includes(fieldName) ? known : DELETE),
  });
}

householdChanged.subscribe(forgetHousehold);

export async function forgetServerData() {
  startNewSession();
  forgetAnswers();
  await client.clearStore();
}

/** Removes old answers, and the objects to which no other one refers. */
export function garbageCollectCache() {
  try {
    forgetUnusedAnswers(cache);
    cache.gc();
  } catch (error) {
    logError(error);
  }
}
