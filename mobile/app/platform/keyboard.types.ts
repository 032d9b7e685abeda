export type KeyboardFacts = {
  /** The window keeps its size, so what lies at its bottom has to move up by itself. */
  coversWindow: boolean;
  /** A field loses the focus when the user is done with it, not at any click elsewhere. */
  blurMeansDone: boolean;
  /** Calls back with the keyboard's height, 0 when it is hidden. Returns the function that stops it. */
  onHeightChange: (listener: (height: number) => void) => () => void;
};
