import { registerRootComponent } from 'expo';
import { silenceConsole } from '../core/logging/log';
import { setToolkitDefaults } from '../platform/mendedPackages/toolkitDefaults';
import { firstSight } from '../platform/startUp/firstSight';
import { FirstScreen } from './FirstScreen';

export function start() {
  silenceConsole();
  // The first screen of users who are signed out would appear later if more was loaded meanwhile.
  if (!firstSight.isSignedOut()) {
    __prefetchImport('./application');
    __prefetchImport('../navigation/LoggedInStack');
  }
  firstSight.show(() => {
    setToolkitDefaults();
    registerRootComponent(FirstScreen);
  });
}
