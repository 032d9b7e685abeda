import { appStore } from '../../../store/appStore';
import { type Answer, kindNamed } from './changeKinds';
import { isNewRecord } from './newIds';
import { showChanges } from './showChanges';
import { allUnsent, areChangesWaiting, type Change, settledChange } from './unsentChanges';

/** What only this run of the application knows about an unsent change. */
type Progress = {
  /** Sends the change when it can no longer be undone, or when no more presses follow. */
  timer?: ReturnType<typeof setTimeout>;
  /** True until it is sent: the next press can be added to it. */
  isJoinable?: boolean;
  /** Is the request still under way? After signing out, its answer never arrives. */
  isUnderWay?: () => boolean;
  /** Why it is sent again later, if there is more to say than that it isn't sent yet. */
  reason?: string;
  /** Called with the answer, or with nothing if the change wasn't saved. */
  onEnd: readonly ((answer?: Answer) => void)[];
};

/** By the change's key. */
export const progress = new Map<string, Progress>();

export const noteProgress = (key: string, news: Partial<Progress>) =>
  progress.set(key, { onEnd: [], ...progress.get(key), ...news });

export const recordIdsOf = ({ kind, data }: Change) => kindNamed(kind)?.recordIds(data) ?? [];
const addedTo = ({ kind, data }: Change) => kindNamed(kind)?.addedTo?.(data);

/** Returns how many changes would wait for the next sign-in if the user signed out now. */
export const countWaitingChanges = () => (areChangesWaiting() ? allUnsent().length : 0);

const isUnderWay = ({ key }: Change) => !!progress.get(key)?.isUnderWay?.();

/**
 * Returns the changes that can be sent now: the oldest one of each record. If it has to wait, the
 * later ones of its records wait, too.
 */
export function nextToSend(failed: ReadonlyMap<string, unknown>) {
  const unsent = allUnsent();
  const changedBefore = new Set<string>();
  const growing = new Set(unsent.filter(isUnderWay).map(addedTo));
  return unsent.filter(change => {
    const recordIds = recordIdsOf(change);
    const isFirst = !recordIds.some(id => changedBefore.has(id));
    for (const id of recordIds) changedBefore.add(id);

    const mustWait = progress.get(change.key)?.timer || failed.has(change.key);
    const list = addedTo(change);
    const isInOrder = isFirst && !(list && growing.has(list));
    if (!isInOrder || mustWait || isUnderWay(change) || !kindNamed(change.kind)) return false;
    growing.add(list);
    return true;
  });
}

/** Removes a change from the queue. Without an answer it wasn't saved. */
export function settle(key: string, answer?: Answer) {
  const { timer, onEnd = [] } = progress.get(key) ?? {};
  clearTimeout(timer);
  progress.delete(key);
  appStore.dispatch(settledChange(key, answer?.savedIds, answer?.splitIds));
  for (const end of onEnd) end(answer);
}

/**
 * Removes the unsent changes of new records that the back end will never create. Returns these
 * changes.
 */
export function forgetChangesOf(isUnknown: (cacheId: string) => boolean) {
  const isOnlyAboutThem = (change: Change) => {
    const recordIds = recordIdsOf(change);
    return recordIds.length > 0 && recordIds.every(isUnknown);
  };
  const forgotten = allUnsent().filter(isOnlyAboutThem);
  for (const { key } of forgotten) settle(key);
  return forgotten;
}

/**
 * Removes a change that was refused or undone. What was done to a new record since goes with it,
 * because the back end doesn't know that record. Returns all these changes.
 */
export function giveUp(change: Change) {
  const newIds = addedTo(change) ? recordIdsOf(change).filter(isNewRecord) : [];
  const further = forgetChangesOf(id => newIds.includes(id));
  settle(change.key);
  showChanges();
  return [change, ...further];
}
