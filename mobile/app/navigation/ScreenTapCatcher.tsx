import { useIsFocused } from '@react-navigation/native';
import { SecondTapCatcher } from '../components/common/SecondTapCatcher';

/** Lies over a screen whenever it has just opened, or come to light again. */
export const ScreenTapCatcher = () => useIsFocused() && <SecondTapCatcher />;
