import { registerRootComponent } from 'expo';
import { silenceConsole } from '../core/logging/log';
import { setToolkitDefaults } from '../platform/patchedPackages/toolkitDefaults';
import { backgroundRefresh } from '../platform/services/backgroundRefresh';
import { inTurns } from '../platform/startUp/inTurns';
import { splashScreen } from '../platform/startUp/splashScreen';
import { signedInMark } from '../platform/storage/signedInMark';
import { FirstScreen } from './FirstScreen';

/** The system may start the application only for this. Then it shows no component. */
async function whenDue() {
  const { workInBackground } = await import('./application');
  await workInBackground();
}

/**
 * Code can only be loaded once `expo` has been imported. The first screen of users who are signed
 * out would appear later if more was loaded meanwhile.
 */
function loadFirstScreens() {
  if (signedInMark.isMissing()) return;
  __prefetchImport('./application');
  __prefetchImport('../navigation/LoggedInStack');
}

export function start() {
  silenceConsole();
  backgroundRefresh.whenDue(whenDue);
  splashScreen.keep();
  inTurns([setToolkitDefaults, () => registerRootComponent(FirstScreen), loadFirstScreens]);
}
