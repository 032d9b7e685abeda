import * as SplashScreen from 'expo-splash-screen';
import type { FirstSight } from './firstSight.types';

const nothing = () => {};

export const firstSight: FirstSight = {
  // Must run while the scripts load, because later the system has already hidden the splash screen.
  show: goOn => {
    SplashScreen.preventAutoHideAsync().catch(() => {
      // The splash screen is already hidden, so the next screen simply appears a little earlier.
    });
    goOn();
  },
  end: () => SplashScreen.hide(),
  takePressOn: () => false,
  keepPage: nothing,
  openSession: nothing,
  closeSession: nothing,
  isSignedOut: () => false,
};
