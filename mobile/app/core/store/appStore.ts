import type { Store, UnknownAction } from 'redux';
import type { RootState } from './state';

export type AppStore = Store<RootState>;
export type StatePersistor = {
  purge: () => Promise<unknown>;
  /** Resolves when the slice has been restored from the storage. */
  whenRestored: (slice: string) => Promise<unknown>;
};

let current: { store: AppStore; persistor: StatePersistor } | undefined;

function started() {
  if (!current) throw new Error('The store is used before configureStore has made it');
  return current;
}

/** Actions that were dispatched before the store existed. */
let early: UnknownAction[] = [];

/**
 * The store, for code outside components. This file imports nothing at run time, so any file can
 * import it.
 */
export const appStore: Pick<AppStore, 'dispatch' | 'getState' | 'subscribe'> = {
  dispatch: action => {
    if (current) return current.store.dispatch(action);
    early.push(action);
    return action;
  },
  getState: () => started().store.getState(),
  subscribe: listener => started().store.subscribe(listener),
};

/** The persisted copies of the slices; `purge` deletes them. */
export const statePersistor: StatePersistor = {
  purge: () => started().persistor.purge(),
  whenRestored: slice => started().persistor.whenRestored(slice),
};

export function setAppStore(store: AppStore, persistor: StatePersistor) {
  current = { store, persistor };
}

/** Must be called after the flows have started, since they would miss these actions otherwise. */
export function sendEarlyActions() {
  const actions = early;
  early = [];
  for (const action of actions) appStore.dispatch(action);
}
