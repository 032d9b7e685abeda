// Modules are only loaded when they are first used. These have to listen from the beginning.
import '../components/lists/shrinkingLists';
import '../platform/screen/elementPlaces';
import '../platform/keysAndFocus/modalFocus';
import '../platform/keysAndFocus/readingOrder';
import '../platform/keysAndFocus/spaceOnControls';
import '../platform/keysAndFocus/tabKey';

import { firstStore } from '../core/store/appStore';
import { extendStore } from '../core/store/configureStore';
import { withDynamicLink } from '../navigation/flows/withDynamicLink';
import { loadFirstScreens } from '../navigation/stacks';
import { workInSlices } from '../platform/startUp/workInSlices';
import { App } from './App';
import { restoreSession } from './prepare';
import { ROOTS } from './rootFlows';

/** Prepares everything that the first render of the application needs. */
export async function startApplication(isSignedIn: boolean) {
  const { store, startFlow } = extendStore(firstStore);
  await workInSlices(ROOTS.map(root => () => startFlow(root)));
  await Promise.all([restoreSession(), loadFirstScreens(isSignedIn)]);
  return withDynamicLink(() => <App store={store} />);
}
