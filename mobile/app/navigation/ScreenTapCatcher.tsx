import { useIsFocused } from '@react-navigation/native';
import { SecondTapCatcher } from '../components/buttons/SecondTapCatcher';

/**
 * Ignores the second half of a double tap on a screen that has just opened or become visible again.
 */
export const ScreenTapCatcher = () => useIsFocused() && <SecondTapCatcher />;
