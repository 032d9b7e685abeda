import { useIsFocused } from '@react-navigation/native';
import { SecondTapCatcher } from '../components/buttons/SecondTapCatcher';

/**
 * Ignores the second half of a double tap on a screen that has just opened, become visible again or
 * been covered.
 */
export const ScreenTapCatcher = () => <SecondTapCatcher catchesAll={!useIsFocused()} />;
