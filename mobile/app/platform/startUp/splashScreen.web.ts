import type { SplashScreen } from './splashScreen.types';

const find = () => document.getElementById('splashScreen');

export const splashScreen: SplashScreen = {
  keep: () => {},
  hide: () => find()?.remove(),
  isShown: () => !!find(),
};
