// To read what the household has. Everything that is read here includes what the user has changed
// and the back end hasn't saved yet.

// A single record, such as a purchase, wherever the device knows it from. Keep its id, and not a
// copy: `useRecord` follows it on screen, and `recordNow` reads it after a press.

export {
  answersBefore,
  knownRecords,
  recordNow,
  recordsNow,
  useRecord,
  useRecords,
} from './inside/changes/record';

// Lists and everything else that a query brings. On screen, the data follow the household's changes.

export { joinQueries } from './inside/requests/joinQueries';
export { searchContext } from './inside/requests/readBeside';
export { type Pages, usePages } from './inside/requests/usePages';
export {
  FOLLOWS_AT_REST,
  FOLLOWS_BETWEEN_TAPS,
  useQuery,
} from './inside/requests/useQuery';

// In a flow, or after a press.

export { followAnswer } from './inside/requests/followAnswer';
export { isNotFound } from './inside/requests/isNotFound';
export { readNow, readOnce } from './inside/requests/read';
export { refetch, refetchQuerySilent } from './inside/requests/refetchQuerySilent';
export { isUpToDate, whenUpToDate } from './inside/upToDate/cachedAnswers';
