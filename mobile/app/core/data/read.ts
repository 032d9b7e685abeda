// To read what the household has. Everything that is read here includes what the user has changed
// and the back end hasn't saved yet.

// On screen: the data follow the household's changes.

export { useRecord, useRecords } from './inside/changes/record';

export { joinQueries } from './inside/requests/joinQueries';
export { type Pages, usePages } from './inside/requests/usePages';
export {
  FOLLOWS_AT_REST,
  FOLLOWS_BETWEEN_TAPS,
  useQuery,
} from './inside/requests/useQuery';

// In a flow, or after a press.

export { answersBefore, knownRecords, recordNow, recordsNow } from './inside/changes/record';

export { followAnswer } from './inside/requests/followAnswer';
export { isNotFound } from './inside/requests/isNotFound';
export { readNow, readOnce } from './inside/requests/read';
export { refetch, refetchQuerySilent } from './inside/requests/refetchQuerySilent';
export { isUpToDate, whenUpToDate } from './inside/upToDate/cachedAnswers';
