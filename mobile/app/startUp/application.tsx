// Modules are only loaded when they are first used. These have to listen from the beginning.
import '../components/lists/shrinkingLists';
import '../platform/controls/dragRows';
import '../platform/controls/rowArrows';
import '../platform/screen/elementPlaces';
import '../platform/keysAndFocus/modalFocus';
import '../platform/keysAndFocus/spaceOnControls';
import '../platform/screen/scrollFromAnywhere';
import '../platform/keysAndFocus/tabKey';
import './kindsOfChanges';

import { sendChangesInBackground } from '../core/data/connection';
import { logError } from '../core/logging/log';
import { extendStore } from '../core/session/configureStore';
import { firstStore } from '../core/store/appStore';
import { withDynamicLink } from '../navigation/flows/withDynamicLink';
import { loadFirstScreens } from '../navigation/stacks';
import { nextTurn, workInSlices } from '../platform/startUp/workInSlices';
import { checkOrdersInBackground } from '../retailers/flows/backgroundTasks';
import { App } from './App';
import { restoreSession } from './prepare';
import { ROOTS } from './rootFlows';

/** The user or the system may start the application, and both may come later. */
function once<Result>(work: () => Promise<Result>) {
  let result: Promise<Result> | undefined;
  return () => {
    result ??= work().catch(error => {
      // Forgets the failure, so that the next call tries again.
      result = undefined;
      throw error;
    });
    return result;
  };
}

const startFlows = once(async () => {
  // Running the files that have just been loaded has filled this turn.
  await nextTurn();
  const { store, startFlow } = extendStore(firstStore);
  await nextTurn();
  await workInSlices(ROOTS.map(root => () => startFlow(root)));
  return store;
});

const openSession = once(restoreSession);

/** Prepares everything that the first render of the application needs. */
export async function startApplication(isSignedIn: boolean) {
  const store = await startFlows();
  await Promise.all([openSession(), loadFirstScreens(isSignedIn)]);
  return withDynamicLink(() => <App store={store} />);
}

/** What a phone does from time to time while nobody looks. No component needs to exist for this. */
export async function workInBackground() {
  await startFlows();
  await openSession();
  await sendChangesInBackground().catch(logError);
  await checkOrdersInBackground();
}
