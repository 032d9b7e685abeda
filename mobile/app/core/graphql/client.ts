import { ApolloClient } from '@apollo/client';
import { logError } from '../logging/log';
import { USER_QUERY } from '../user/userCatalog';
import { householdChanged } from './answerAges';
import { createCache } from './cache';
import { persistCache } from './cachePersistence';
import { startNewSession } from './dropLateAnswers';
import { createLinks } from './links';
import { forgetAnswers } from './newestAnswers';

const cache = createCache();

/** The copy of the cache in the device's storage: `persist` saves it now, `purge` deletes it. */
export const persistor = persistCache(cache);

export const client = new ApolloClient({
  cache,
  link: createLinks(),
  // `newestAnswers` does it, and knows when an answer is out of date.
  queryDeduplication: false,
  // `loading` is for the first answer: a list stays on screen while it is refreshed or grows.
  defaultOptions: { watchQuery: { notifyOnNetworkStatusChange: false } },
  devtools: { enabled: true },
});

export const getGraphqlClient = () => client;

/** Brings back what was known at the last start; nothing may be asked before it is done. */
export async function initializeGraphqlClient() {
  try {
    await persistor.restore();
  } catch (error) {
    logError(error);
  }
  return client;
}

/** What the former household shares is none of the user's business any more. */
function forgetHousehold() {
  const ofTheUser = Object.keys(client.readQuery({ query: USER_QUERY }) ?? {});
  cache.modify({
    id: 'ROOT_QUERY',
    fields: (known, { fieldName, DELETE }) => (ofTheUser.includes(fieldName) ? known : DELETE),
  });
}

householdChanged.subscribe(forgetHousehold);

export async function forgetServerData() {
  startNewSession();
  forgetAnswers();
  await client.clearStore();
}

/** Removes the objects that no stored answer refers to any more. */
export function garbageCollectCache() {
  try {
    cache.gc();
  } catch (error) {
    logError(error);
  }
}
