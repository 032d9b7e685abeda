import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { ThemeButton, ThemeButtonOutline } from '../../components/buttons/ThemeButton';
import { TermsPrivacyText } from '../../components/fields/TermsPrivacyText';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { openSheet } from '../../core/sheets';
import { TEXT_DARK } from '../../core/theme/colors';
import { countsEachPress } from '../../platform/controls/strayPresses';
import { isIphoneX } from '../../platform/settings/deviceFacts';
import { Logo } from '../components/Logo';
import { SignUpLogInModal } from '../components/SignUpLogInModal';

/** In a lower window, the picture gets less than half of the height. */
const LOW_WINDOW = 600;

/** The part of the picture below its shelves, where the logo can lie. */
const EMPTY_EDGE = 0.14;

const onGetStarted = () => {
  openSheet(<SignUpLogInModal newUser />);
};
const onLogin = () => {
  openSheet(<SignUpLogInModal login />);
};

type Props = Partial<ScreenProps<'WelcomeContainer'>> & { onPictureShown?: () => void };

function WelcomeContainer({ onPictureShown }: Props) {
  const { currentScreenHeight } = useScreenWidth();
  const height = currentScreenHeight * (currentScreenHeight < LOW_WINDOW ? 0.36 : 0.5);
  return (
    <View style={styles.screen} testID="welcome">
      <View style={styles.picture}>
        <Image
          accessible={false}
          onLoadEnd={onPictureShown}
          resizeMode="cover"
          source={require('../../../assets/images/welcome.png')}
          style={{ height, width: '100%' }}
        />
      </View>
      <View style={[styles.heading, { marginTop: -EMPTY_EDGE * height }]}>
        <Logo />
        <Text accessibilityRole="header" style={styles.name}>
          Larderix
        </Text>
        <Text style={styles.line}>Pantry • Shop • Cook</Text>
      </View>
      {/* Whoever signs in again knows the buttons by heart, and presses them one after the other. */}
      <View ref={countsEachPress} style={styles.buttons}>
        <View style={styles.slot}>
          <ThemeButton onPress={onGetStarted} testID="getStartedButton" text="Get Started" />
        </View>
        <View style={styles.slot}>
          <ThemeButtonOutline color={TEXT_DARK} onPress={onLogin} text="Log In" />
        </View>
      </View>
      <View style={styles.terms}>
        <TermsPrivacyText />
      </View>
    </View>
  );
}

// The first screen renders again whenever it is touched.
export default memo(WelcomeContainer);

const styles = StyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1, paddingBottom: isIphoneX ? 33 : 13 },
  // Its upper part gives way to larger letters.
  picture: {
    flexShrink: 1,
    justifyContent: 'flex-end',
    marginTop: isIphoneX ? 40 : 0,
    overflow: 'hidden',
  },
  heading: { alignItems: 'center', flexGrow: 1, justifyContent: 'flex-end' },
  name: { color: TEXT_DARK, fontFamily: 'Lato-Black', fontSize: 43, lineHeight: 52 },
  line: { color: TEXT_DARK, fontFamily: 'Lato-Regular', fontSize: 18, lineHeight: 22 },
  buttons: { alignItems: 'center', gap: 10, minHeight: 135, marginTop: 45 },
  slot: { minHeight: 60 },
  // Until the fonts are loaded, this text can take two lines. Nothing moves when it then takes one.
  terms: { minHeight: 59 },
});
