export type KeyboardFacts = {
  isTyping: () => boolean;
  /** The keyboard covers the lower part of the window, so content there must move up. */
  coversWindow: boolean;
  /**
   * A blur event means that the user has finished typing. In a browser, any click elsewhere causes
   * one.
   */
  blurMeansDone: boolean;
  /**
   * Calls the listener with the keyboard's height, which is 0 while it is hidden. The returned
   * function removes it.
   */
  onHeightChange: (listener: (height: number) => void) => () => void;
};
