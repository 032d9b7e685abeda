import { Keyboard, Platform } from 'react-native';
import type { KeyboardFacts } from './keyboard.types';

const isIos = Platform.OS === 'ios';

export const keyboard: KeyboardFacts = {
  isTyping: () => Keyboard.isVisible(),
  coversWindow: isIos,
  blurMeansDone: true,
  onHeightChange: listener => {
    // A sheet can open while the user still types in the screen behind it.
    const open = Keyboard.metrics();
    if (open) listener(open.height);
    const subscriptions = [
      Keyboard.addListener(isIos ? 'keyboardWillShow' : 'keyboardDidShow', event =>
        listener(event.endCoordinates.height),
      ),
      Keyboard.addListener(isIos ? 'keyboardWillHide' : 'keyboardDidHide', () => listener(0)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  },
};
