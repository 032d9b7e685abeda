export type KeyboardFacts = {
  /** The window keeps its size, so what lies at its bottom has to move up by itself. */
  coversWindow: boolean;
  /** A field loses the focus when the user is done with it, not at any click elsewhere. */
  blurMeansDone: boolean;
  /** Tells the keyboard's height, 0 when it has gone; answers how to stop. */
  onHeightChange: (listener: (height: number) => void) => () => void;
};
