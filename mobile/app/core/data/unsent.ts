// What the user has changed, and the back end hasn't answered yet.

export { giveUp, recordIdsOf } from './inside/changes/changeProgress';
export { allUnsent, CHANGES_OF_UNSENT, unsentChanges } from './inside/changes/unsentChanges';
export {
  useIdsOf,
  useIsBeingSent,
  useIsWaiting,
  useSavedIds,
  useUnsentChanges,
  useWhyWaiting,
} from './inside/changes/useUnsent';
