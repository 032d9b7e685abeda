import type { SplashScreen } from './splashScreen.types';

export const splashScreen: SplashScreen = {
  keep: () => {},
  hide: () => document.getElementById('splashScreen')?.remove(),
};
