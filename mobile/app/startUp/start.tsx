import { registerRootComponent } from 'expo';
import { StyleSheet } from 'react-native';
import { silenceConsole } from '../core/logging/log';
import { firstSight } from '../platform/firstSight';
import { setToolkitDefaults } from '../platform/toolkitDefaults';
import { FirstScreen } from './FirstScreen';

export function start() {
  silenceConsole();
  // The first screen of users who are signed out appears sooner if nothing else is loaded meanwhile.
  if (!firstSight.isSignedOut()) __prefetchImport('./application');
  // A module runs when it is first used, so naming it is a step of its own.
  firstSight.show([
    () => StyleSheet,
    () => setToolkitDefaults(),
    () => FirstScreen,
    () => registerRootComponent(FirstScreen),
  ]);
}
