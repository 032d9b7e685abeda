import type { KeyboardFacts } from './keyboard.types';

// The browser moves the focused field into view and reports no keyboard.
export const keyboard: KeyboardFacts = {
  coversWindow: false,
  blurMeansDone: false,
  onHeightChange: () => () => {},
};
