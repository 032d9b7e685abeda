import { Lato_400Regular } from '@expo-google-fonts/lato/400Regular';
import { Lato_400Regular_Italic } from '@expo-google-fonts/lato/400Regular_Italic';
import { Lato_700Bold } from '@expo-google-fonts/lato/700Bold';
import { Lato_900Black } from '@expo-google-fonts/lato/900Black';

/**
 * The font files by the names that styles use. Medium and Semibold have no file of their own and
 * use the nearest weight.
 */
export const FONTS = {
  Lato: Lato_400Regular,
  'Lato-Regular': Lato_400Regular,
  'Lato-Italic': Lato_400Regular_Italic,
  'Lato-Medium': Lato_400Regular,
  'Lato-Semibold': Lato_700Bold,
  'Lato-Bold': Lato_700Bold,
  'Lato-Black': Lato_900Black,
};

/** Nearly every screen uses them. */
export const USUAL_FONTS = ['Lato', 'Lato-Bold', 'Lato-Black'];
