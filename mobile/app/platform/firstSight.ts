import * as SplashScreen from 'expo-splash-screen';
import type { FirstSight } from './firstSight.types';

const nothing = () => {};

export const firstSight: FirstSight = {
  // While the scripts load: later the system has taken the splash screen away.
  show: goOn => {
    SplashScreen.preventAutoHideAsync().catch(() => {
      // Gone already: the screen behind it shows a moment earlier.
    });
    goOn();
  },
  end: () => SplashScreen.hide(),
  keepPage: nothing,
  openSession: nothing,
  closeSession: nothing,
  isSignedOut: () => false,
};
