import type { Store, UnknownAction } from 'redux';
import type { RootState } from './state';

export type AppStore = Store<RootState>;
export type StatePersistor = {
  purge: () => Promise<unknown>;
  /** Resolves when the slice holds what earlier runs have stored of it. */
  whenRestored: (slice: string) => Promise<unknown>;
};

let current: { store: AppStore; persistor: StatePersistor } | undefined;

function started() {
  if (!current) throw new Error('The store is used before configureStore has made it');
  return current;
}

/** What the first screen was told before there was a store. */
let early: UnknownAction[] = [];

/** The one store, for code outside components. It imports nothing, so anything may import it. */
export const appStore: Pick<AppStore, 'dispatch' | 'getState' | 'subscribe'> = {
  dispatch: action => {
    if (current) return current.store.dispatch(action);
    early.push(action);
    return action;
  },
  getState: () => started().store.getState(),
  subscribe: listener => started().store.subscribe(listener),
};

/** The stored copies of the slices; `purge` deletes them. */
export const statePersistor: StatePersistor = {
  purge: () => started().persistor.purge(),
  whenRestored: slice => started().persistor.whenRestored(slice),
};

export function setAppStore(store: AppStore, persistor: StatePersistor) {
  current = { store, persistor };
}

/** To be called once the flows listen. */
export function sendEarlyActions() {
  const actions = early;
  early = [];
  for (const action of actions) appStore.dispatch(action);
}
