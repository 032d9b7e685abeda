import { useIsFocused } from '@react-navigation/native';
import { useWayOut } from '../../components/common/useWayOut';

/** Takes the back button and Escape only while the screen is in front. */
export function WayOutOfSearch({ onBack }: { onBack: () => void }) {
  useWayOut(onBack, useIsFocused());
  return null;
}
