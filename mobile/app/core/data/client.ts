// The client of the back end and its cache, for the start and the end of a session, and for the few
// who need more than `read.ts`, `change.ts` and `send.ts` offer.

export type { CachedRecord } from './inside/cache/recordsInAnswers';
export { checkAndClearCache } from './inside/requests/checkAndClearCache';
export {
  client,
  forgetServerData,
  initializeGraphqlClient,
  persistor,
} from './inside/requests/client';
