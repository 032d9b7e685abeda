import { applyMiddleware, createStore } from 'redux';
import createSagaMiddleware from 'redux-saga';
import { all, call } from 'typed-redux-saga';
import { logError } from '../logging/log';
import { sendEarlyActions, setAppStore } from './appStore';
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

/** Creates the store. Its flows run before any action is dispatched. */
export function configureStore(roots: readonly Root[], keepFields = keepStoredFields) {
  const flowRunner = createSagaMiddleware();
  const store = createStore(rootReducer, applyMiddleware(flowRunner, filterTracking));
  setAppStore(store, keepFields(store));
  flowRunner.run(rootFlow, roots);
  sendEarlyActions();
  return store;
}
