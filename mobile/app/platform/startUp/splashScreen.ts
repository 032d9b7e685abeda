import * as ExpoSplashScreen from 'expo-splash-screen';
import type { SplashScreen } from './splashScreen.types';

export const splashScreen: SplashScreen = {
  keep: () => {
    ExpoSplashScreen.preventAutoHideAsync().catch(() => {
      // The splash screen is already hidden, so the next screen simply appears a little earlier.
    });
  },
  hide: () => ExpoSplashScreen.hide(),
};
