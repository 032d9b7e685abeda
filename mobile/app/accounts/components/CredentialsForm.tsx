import type { ReactNode, RefObject } from 'react';
import type { ThemeTextInput } from '../../components/common/ThemeTextInput';
import { AuthSubmit } from './AuthForm';
import { FormField, PasswordField } from './FormField';

type Props = {
  email: string;
  password: string;
  emailError: string | false;
  passwordError: string | false;
  /** The address can't be used here. The form asks for another one, or offers the other screen. */
  error: boolean;
  loading: boolean;
  /** The user chooses a new password, instead of entering an existing one. */
  isNewAccount?: boolean;
  emailInput: RefObject<ThemeTextInput | null>;
  passwordInput: RefObject<ThemeTextInput | null>;
  onChangeEmail: (email: string) => void;
  onChangePassword: (password: string) => void;
  onSubmit: () => void;
  otherScreen: { text: string; open: () => void };
  /** Shown below the password. */
  children?: ReactNode;
};

/** The address and password fields of the screens for logging in and registering. */
export function CredentialsForm({
  email,
  password,
  emailError,
  passwordError,
  error,
  loading,
  isNewAccount,
  emailInput,
  passwordInput,
  onChangeEmail,
  onChangePassword,
  onSubmit,
  otherScreen,
  children,
}: Props) {
  const onTryAnotherEmail = () => {
    onChangeEmail('');
    onChangePassword('');
    emailInput.current?.focusInput();
  };
  return (
    <>
      <FormField
        autoCapitalize="none"
        autoComplete={isNewAccount ? 'email' : 'username'}
        autoCorrect={false}
        autoFocus
        blurOnSubmit={false}
        clearButton={error}
        keyboardType="email-address"
        name="EMAIL"
        onChangeText={onChangeEmail}
        onClearInput={onTryAnotherEmail}
        onSubmitEditing={() => passwordInput.current?.focusInput()}
        problem={emailError}
        ref={emailInput}
        returnKeyType="done"
        value={email}
      />
      {!error && (
        <>
          <PasswordField
            autoComplete={isNewAccount ? 'new-password' : 'current-password'}
            blurOnSubmit={false}
            name="PASSWORD"
            onChangeText={onChangePassword}
            onSubmitEditing={onSubmit}
            problem={passwordError}
            ref={passwordInput}
            value={password}
          />
          {children}
        </>
      )}
      <AuthSubmit
        disabled={!email || !password}
        link={error && { text: 'Try Another Email', onPress: onTryAnotherEmail }}
        loading={loading}
        onPress={error ? otherScreen.open : onSubmit}
        text={error ? otherScreen.text : 'Continue'}
      />
    </>
  );
}
