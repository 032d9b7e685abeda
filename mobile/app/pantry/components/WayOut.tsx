import { useIsFocused } from '@react-navigation/native';
import { useWayOut } from '../../components/common/useWayOut';

/** Lets the back button and Escape end a state of the screen, but only while the screen is in front. */
export function WayOut({ onBack }: { onBack: () => void }) {
  useWayOut(onBack, useIsFocused());
  return null;
}
