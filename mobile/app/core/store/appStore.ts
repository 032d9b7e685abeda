import { combineReducers, createStore, type Store } from 'redux';
import { modal } from './slices/modal';
import type { RootState } from './state';
import type { StatePersistor } from './storedSlices';

export type AppStore = Store<RootState>;

/**
 * The store at start-up. The first screen only needs sheets; the application adds everything else
 * when it has loaded.
 */
export const firstStore = createStore(combineReducers({ modal })) as unknown as AppStore;

let current: { store: AppStore; persistor?: StatePersistor } = { store: firstStore };

function startedPersistor() {
  if (!current.persistor) throw new Error('The application has not started yet');
  return current.persistor;
}

/** The store, for code outside components. It imports no feature, so any file can import it. */
export const appStore: Pick<AppStore, 'dispatch' | 'getState' | 'subscribe'> = {
  dispatch: action => current.store.dispatch(action),
  getState: () => current.store.getState(),
  subscribe: listener => current.store.subscribe(listener),
};

/** The persisted copies of the slices. */
export const statePersistor: StatePersistor = {
  purge: () => startedPersistor().purge(),
  whenRestored: slice => startedPersistor().whenRestored(slice),
  whenWorkIsStored: () => startedPersistor().whenWorkIsStored(),
  forgetWork: () => startedPersistor().forgetWork(),
};

export function setAppStore(store: AppStore, persistor: StatePersistor) {
  current = { store, persistor };
}
