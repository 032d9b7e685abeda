import { registerRootComponent } from 'expo';
import { silenceConsole } from '../core/logging/log';
import { setToolkitDefaults } from '../platform/mendedPackages/toolkitDefaults';
import { splashScreen } from '../platform/startUp/splashScreen';
import { signedInMark } from '../platform/storage/signedInMark';
import { FirstScreen } from './FirstScreen';

export function start() {
  silenceConsole();
  splashScreen.keep();
  // The first screen of users who are signed out would appear later if more was loaded meanwhile.
  if (!signedInMark.isMissing()) {
    __prefetchImport('./application');
    __prefetchImport('../navigation/LoggedInStack');
  }
  setToolkitDefaults();
  registerRootComponent(FirstScreen);
}
