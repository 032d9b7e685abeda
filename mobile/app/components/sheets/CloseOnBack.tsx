import { useIsFocused } from '@react-navigation/native';
import { useCloseOnBack } from './useCloseOnBack';

/**
 * Lets the back button and Escape end a state of the screen, but only while the screen is in front.
 */
export function CloseOnBack({ onBack }: { onBack: () => void }) {
  useCloseOnBack(onBack, useIsFocused());
  return null;
}
