import { applyMiddleware, createStore, type StoreCreator } from 'redux';
import createSagaMiddleware from 'redux-saga';
import { call } from 'typed-redux-saga';
import { filterTracking } from '../filters/filterTracking';
import { logError } from '../logging/log';
import { type AppStore, setAppStore } from '../store/appStore';
import { rootReducer } from '../store/rootReducer';
import { keepStoredFields } from '../store/storedSlices';

export type Root = () => Generator;

/** An error that nobody catches ends only this root flow, not the others. */
function* runRoot(root: Root) {
  try {
    yield* call(root);
  } catch (error) {
    logError(error);
  }
}

/** Adds all slices to the first screen's store. The flows are started one by one. */
export function extendStore(firstStore: AppStore, keepFields = keepStoredFields) {
  const flowRunner = createSagaMiddleware();
  const addFlows = applyMiddleware(flowRunner, filterTracking);
  firstStore.replaceReducer(rootReducer);
  const store = addFlows((() => firstStore) as StoreCreator)(rootReducer);
  setAppStore(store, keepFields(store));
  return { store, startFlow: (root: Root) => flowRunner.run(runRoot, root) };
}

/** Returns a new store whose flows have started. */
export function configureStore(roots: readonly Root[], keepFields = keepStoredFields) {
  const { store, startFlow } = extendStore(createStore(rootReducer), keepFields);
  roots.forEach(startFlow);
  return store;
}
