import * as ExpoSplashScreen from 'expo-splash-screen';
import type { SplashScreen } from './splashScreen.types';

let isShown = false;

export const splashScreen: SplashScreen = {
  keep: () => {
    isShown = true;
    ExpoSplashScreen.preventAutoHideAsync().catch(() => {
      // The splash screen is already hidden, so the next screen simply appears a little earlier.
    });
  },
  hide: () => {
    isShown = false;
    ExpoSplashScreen.hide();
  },
  isShown: () => isShown,
};
