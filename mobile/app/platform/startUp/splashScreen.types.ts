/**
 * What the user sees until a real screen has rendered. In a browser, it is part of the served page.
 */
export type SplashScreen = {
  /** Must be called while the scripts load, because later the system has already hidden it. */
  keep(): void;
  /** Call it whenever a real screen has rendered; only the first call has an effect. */
  hide(): void;
  /** Whether it still covers the screens. */
  isShown(): boolean;
};
