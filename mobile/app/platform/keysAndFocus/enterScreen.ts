import { AccessibilityInfo, TextInput } from 'react-native';
import type { EnterScreen } from './enterScreen.types';
import { titleOf } from './titles';

/** Until the screen has slid in, and most titles have come. */
const OPENS_MS = 700;

/** Otherwise, screen readers would go on with whatever is where the pressed button was. */
export const enterScreen: EnterScreen = (screen, isPushed) => {
  // A tab keeps the focus.
  if (!isPushed) return;
  setTimeout(() => {
    // Some screens begin with a field, which has been announced.
    if (TextInput.State.currentlyFocusedInput()) return;
    const title = titleOf(screen);
    if (title) AccessibilityInfo.sendAccessibilityEvent(title, 'focus');
  }, OPENS_MS);
};
