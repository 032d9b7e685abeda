import type { KeyboardFacts } from './keyboard.types';

// The browser scrolls to the focused field by itself, and doesn't report the keyboard.
export const keyboard: KeyboardFacts = {
  coversWindow: false,
  blurMeansDone: false,
  onHeightChange: () => () => {},
};
