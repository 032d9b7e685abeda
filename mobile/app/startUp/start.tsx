import { registerRootComponent } from 'expo';
import { silenceConsole } from '../core/logging/log';
import { setToolkitDefaults } from '../platform/patchedPackages/toolkitDefaults';
import { backgroundRefresh } from '../platform/services/backgroundRefresh';
import { splashScreen } from '../platform/startUp/splashScreen';
import { signedInMark } from '../platform/storage/signedInMark';
import { FirstScreen } from './FirstScreen';

/** The system may start the application only for this. Then it shows no component. */
async function whenDue() {
  const { workInBackground } = await import('./application');
  await workInBackground();
}

export function start() {
  silenceConsole();
  backgroundRefresh.whenDue(whenDue);
  splashScreen.keep();
  setToolkitDefaults();
  registerRootComponent(FirstScreen);
  // Comes last, because code can only be loaded once the line before has imported `expo`. The first
  // screen of users who are signed out would appear later if more was loaded meanwhile.
  if (signedInMark.isMissing()) return;
  __prefetchImport('./application');
  __prefetchImport('../navigation/LoggedInStack');
}
