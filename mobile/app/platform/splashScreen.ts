import * as SplashScreen from 'expo-splash-screen';

/** To be called while the scripts load: later the system has taken the splash screen away. */
export const keepSplashScreen = () => {
  SplashScreen.preventAutoHideAsync().catch(() => {
    // Gone already: the screen behind it shows a moment earlier.
  });
};

export const hideSplashScreen = () => SplashScreen.hide();
