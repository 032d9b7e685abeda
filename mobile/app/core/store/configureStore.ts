import { applyMiddleware, createStore, type StoreCreator } from 'redux';
import createSagaMiddleware from 'redux-saga';
import { all, call } from 'typed-redux-saga';
import { logError } from '../logging/log';
import { type AppStore, setAppStore } from './appStore';
import { filterTracking } from './filterTracking';
import { rootReducer } from './rootReducer';
import { keepStoredFields } from './storedSlices';

export type Root = () => Generator;

/** An error that nobody catches ends only this root flow, not the others. */
function* runRoot(root: Root) {
  try {
    yield* call(root);
  } catch (error) {
    logError(error);
  }
}

function* rootFlow(roots: readonly Root[]) {
  yield* all(roots.map(root => call(runRoot, root)));
}

/** Adds all slices and flows to the first screen's store, or to a new one. */
export function configureStore(
  roots: readonly Root[],
  keepFields = keepStoredFields,
  firstStore: AppStore = createStore(rootReducer),
) {
  const flowRunner = createSagaMiddleware();
  const addFlows = applyMiddleware(flowRunner, filterTracking);
  firstStore.replaceReducer(rootReducer);
  const store = addFlows((() => firstStore) as StoreCreator)(rootReducer);
  setAppStore(store, keepFields(store));
  flowRunner.run(rootFlow, roots);
  return store;
}
