import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ComponentProps } from 'react';
import { StyleSheet, Text } from 'react-native';
import { connect } from 'react-redux';
import { BottomPanel } from '../../components/common/BottomPanel';
import { Explanation } from '../../components/common/Explanation';
import { LabelledButton } from '../../components/common/LabelledButton';
import { TermsPrivacyText } from '../../components/common/TermsPrivacyText';
import { ThemeButtonText } from '../../components/common/ThemeButton';
import { type WithScreenWidth, withScreenWidth } from '../../components/common/withScreenWidth';
import { closeModal } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { appleLogin } from '../../platform/appleLogin';
import { onAppleLogin } from '../catalog/onAppleLogin';
import { onFacebookLogin } from '../catalog/onFacebookLogin';

type Props = Partial<WithScreenWidth> & {
  closeModal: typeof closeModal;
  /** The three forms: logging in, registering as a new user, or registering as a signed-in guest. */
  login?: boolean;
  newUser?: boolean;
  dummyUser?: boolean;
};

type SignInButtonProps = {
  icon: ComponentProps<typeof FontAwesome>['name'];
  text: string;
  color: string;
  backgroundColor: string;
  onPress: () => void;
};

const SignInButton = ({ icon, text, color, backgroundColor, onPress }: SignInButtonProps) => (
  <LabelledButton
    icon={<FontAwesome color={color} name={icon} size={22} />}
    iconStyle={styles.icon}
    onPress={onPress}
    style={[styles.button, { backgroundColor, borderColor: backgroundColor }]}
    text={text}
    textStyle={[styles.buttonText, { color }]}
  />
);

function SignUpLogInModalPure({ login, dummyUser, currentScreenHeight = 0, closeModal }: Props) {
  const onLogin = () => {
    NavigationService.navigate('LoginContainer');
    closeModal();
  };
  const onEmailSignup = () => {
    NavigationService.navigate('RegisterContainer');
    closeModal();
  };
  return (
    <BottomPanel
      onPressOutside={closeModal}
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
          backgroundColor={TEXT_DARK}
          color="white"
          icon="apple"
          onPress={() => {
            closeModal();
            onAppleLogin(dummyUser);
          }}
          text="Continue with Apple"
        />
      )}
      <SignInButton
        backgroundColor="#1877F2"
        color="white"
        icon="facebook"
        onPress={() => {
          closeModal();
          onFacebookLogin(dummyUser);
        }}
        text="Continue with Facebook"
      />
      <LabelledButton
        icon={<FontAwesome color={TEXT_DARK} name="envelope-o" size={20} />}
        iconStyle={styles.icon}
        onPress={login ? onLogin : onEmailSignup}
        style={[styles.button, styles.emailButton]}
        text={login ? 'Login with E-mail' : 'Sign up with E-mail'}
        textStyle={styles.buttonText}
      />
      {dummyUser && (
        <ThemeButtonText onPress={onLogin} style={styles.link} text="Login To Existing Account" />
      )}
      <TermsPrivacyText />
    </BottomPanel>
  );
}

export const SignUpLogInModal = Object.assign(
  connect(null, { closeModal })(withScreenWidth()(SignUpLogInModalPure)),
  { displayName: 'SignUpLogInModal' },
);

const styles = StyleSheet.create({
  panel: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  title: { ...TEXTS.page, textAlign: 'center' },
  subtitle: { marginBottom: 15, marginTop: 8, maxWidth: 320 },
  button: {
    alignItems: 'center',
    borderRadius: 25,
    borderWidth: 2,
    flexDirection: 'row',
    height: 50,
    justifyContent: 'center',
    marginTop: 10,
    maxWidth: 300,
    width: '100%',
  },
  emailButton: { backgroundColor: 'white', borderColor: TEXT_DARK },
  buttonText: TEXTS.name,
  icon: { left: 20, position: 'absolute' },
  link: { marginTop: 15 },
});
