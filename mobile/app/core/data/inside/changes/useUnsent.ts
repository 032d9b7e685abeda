import { useRef, useSyncExternalStore } from 'react';
import { appStore } from '../../../store/appStore';
import type { ChangeKind } from './changeKinds';
import { progress, recordIdsOf } from './changeProgress';
import { allUnsent, areChangesWaiting, getChanges, unsentChanges } from './unsentChanges';

type Kind<Data> = Pick<ChangeKind<Data>, 'name' | 'recordIds'>;

/**
 * Whether the user has made such a change, and the back end is about to answer it. Without a
 * connection, nobody needs to wait for that.
 */
export const useIsBeingSent = <Data>(kind: Kind<Data>, isMeant: (data: Data) => boolean) =>
  useSyncExternalStore(
    appStore.subscribe,
    () => !areChangesWaiting() && unsentChanges(kind).some(isMeant),
  );

/**
 * Returns the unsent changes of one kind, from the oldest to the newest. Those of other
 * kinds cause no rendering.
 */
export function useUnsentChanges<Data>(kind: Kind<Data>) {
  const known = useRef<readonly Data[]>([]);
  return useSyncExternalStore(appStore.subscribe, () => {
    const unsent = unsentChanges(kind);
    const { current } = known;
    const isSame =
      unsent.length === current.length && unsent.every((data, i) => data === current[i]);
    if (!isSame) known.current = unsent;
    return known.current;
  });
}

/**
 * Returns why changes of these records wait for the next attempt, or undefined if none does. Each
 * id is the cache's, such as `PurchaseNode:7`.
 */
export const useWhyWaiting = (cacheIds: readonly string[]) =>
  useSyncExternalStore(appStore.subscribe, () => {
    const waiting = areChangesWaiting()
      ? allUnsent().find(change => recordIdsOf(change).some(id => cacheIds.includes(id)))
      : undefined;
    return waiting && (progress.get(waiting.key)?.reason ?? 'Not sent yet');
  });

export const useIsWaiting = (cacheIds: readonly string[]) => useWhyWaiting(cacheIds) !== undefined;

/** Returns the ids that the back end gave to new records, by the ids that they had before. */
export const useSavedIds = () =>
  useSyncExternalStore(appStore.subscribe, () => getChanges(appStore.getState()).savedIds);

/**
 * Returns both ids of a record that may have been opened before it was saved: the device's own one
 * and that of the back end.
 */
export function useIdsOf(id: string) {
  const savedId = useSyncExternalStore(
    appStore.subscribe,
    () => getChanges(appStore.getState()).savedIds[id],
  );
  return [id, savedId];
}
