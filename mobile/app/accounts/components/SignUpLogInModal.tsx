import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ComponentProps, useContext, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, type ViewStyle } from 'react-native';
import { LabelledButton } from '../../components/buttons/LabelledButton';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { TermsPrivacyText } from '../../components/fields/TermsPrivacyText';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { BottomPanel } from '../../components/sheets/BottomPanel';
import { Explanation } from '../../components/sheets/Explanation';
import { closeSheet, SheetContent } from '../../core/sheets';
import { TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { countsEachPress } from '../../platform/controls/strayPresses';
import { appleLogin } from '../../platform/services/appleLogin';
import { facebookLogin } from '../../platform/services/facebookLogin';
import type { WayToSignIn } from '../waysToSignIn';

type Props = {
  /**
   * The three forms: logging in, registering as a new user, or registering as a signed-in guest.
   */
  login?: boolean;
  newUser?: boolean;
  dummyUser?: boolean;
};

type SignInButtonProps = {
  icon: ComponentProps<typeof FontAwesome>['name'];
  iconSize?: number;
  text: string;
  color: string;
  style: ViewStyle;
  /** Set while the press waits for the application. */
  isWaiting: boolean;
  onPress: () => void;
};

const SignInButton = ({
  icon,
  iconSize = 22,
  text,
  color,
  style,
  isWaiting,
  onPress,
}: SignInButtonProps) => (
  <LabelledButton
    aria-busy={isWaiting}
    icon={
      isWaiting ? (
        <ActivityIndicator color={color} />
      ) : (
        <FontAwesome color={color} name={icon} size={iconSize} />
      )
    }
    iconStyle={styles.icon}
    onPress={onPress}
    ref={countsEachPress}
    style={[styles.button, style]}
    text={text}
    textStyle={[styles.buttonText, { color }]}
  />
);

/** The sheet has slid out by then, unless the application still has to load. */
const SHOW_WAITING_AFTER_MS = 300;

/**
 * The first screen opens this sheet before the application has loaded, so the code behind the
 * buttons is imported when one is pressed.
 */
export function SignUpLogInModal({ login, dummyUser }: Props) {
  const { currentScreenHeight } = useScreenWidth();
  const [waitsFor, setWaitsFor] = useState<WayToSignIn>();
  const sheet = useContext(SheetContent);
  const button = (way: WayToSignIn) => ({
    isWaiting: waitsFor === way,
    onPress: async () => {
      setTimeout(setWaitsFor, SHOW_WAITING_AFTER_MS, way);
      const { signInWith } = await import('../waysToSignIn');
      await signInWith(way, sheet, dummyUser);
    },
  });
  return (
    <BottomPanel
      onPressOutside={closeSheet}
      style={[styles.panel, { minHeight: currentScreenHeight / 2 }]}
    >
      <Text accessibilityRole="header" style={styles.title}>
        {login ? 'Welcome Back' : 'Join Larderix For Free'}
      </Text>
      <Explanation style={styles.subtitle}>
        {login
          ? 'Select an option below to log into an existing account.'
          : 'You need an account to save your favorites, meal plans and shopping lists.'}
      </Explanation>
      {appleLogin.isOffered && (
        <SignInButton
          {...button('apple')}
          color="white"
          icon="apple"
          style={styles.apple}
          text="Continue with Apple"
        />
      )}
      {facebookLogin.isOffered && (
        <SignInButton
          {...button('facebook')}
          color="white"
          icon="facebook"
          style={styles.facebook}
          text="Continue with Facebook"
        />
      )}
      <SignInButton
        {...button(login ? 'login' : 'register')}
        color={TEXT_DARK}
        icon="envelope-o"
        iconSize={20}
        style={styles.email}
        text={login ? 'Login with E-mail' : 'Sign up with E-mail'}
      />
      {dummyUser && (
        <ThemeButtonText
          onPress={button('login').onPress}
          style={styles.link}
          text="Login To Existing Account"
        />
      )}
      <TermsPrivacyText />
    </BottomPanel>
  );
}

SignUpLogInModal.displayName = 'SignUpLogInModal';

const styles = StyleSheet.create({
  panel: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  title: { ...TEXTS.page, textAlign: 'center' },
  subtitle: { marginBottom: 15, marginTop: 8, maxWidth: 320 },
  button: {
    alignItems: 'center',
    borderRadius: 25,
    borderWidth: 2,
    flexDirection: 'row',
    minHeight: 50,
    justifyContent: 'center',
    marginTop: 10,
    maxWidth: 300,
    // Leaves room for the icon, also with larger letters.
    paddingHorizontal: 48,
    paddingVertical: 4,
    width: '100%',
  },
  apple: { backgroundColor: TEXT_DARK, borderColor: TEXT_DARK },
  facebook: { backgroundColor: '#1877F2', borderColor: '#1877F2' },
  email: { backgroundColor: 'white', borderColor: TEXT_DARK },
  buttonText: { ...TEXTS.name, textAlign: 'center' },
  icon: { left: 20, position: 'absolute' },
  link: { marginTop: 15 },
});
