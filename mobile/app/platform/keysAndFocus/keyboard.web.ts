import type { KeyboardFacts } from './keyboard.types';
import { isTyping, keyboardHeight, onKeyboardChange } from './keyboardHeight.web';

export const keyboard: KeyboardFacts = {
  isTyping,
  coversWindow: false,
  blurMeansDone: false,
  onHeightChange: listener => {
    const notify = () => listener(keyboardHeight());
    // A sheet can open while the user still types in the screen behind it.
    if (keyboardHeight() > 0) notify();
    return onKeyboardChange(notify);
  },
};
