import type { ReactNode } from 'react';
import type { Credentials } from '../useCredentials';
import { AuthSubmit } from './AuthForm';
import { FormField, PasswordField } from './FormField';

type Props = {
  credentials: Credentials;
  loading: boolean;
  /** The user chooses a new password, instead of entering an existing one. */
  isNewAccount?: boolean;
  onSubmit: () => void;
  /** Offered when the address can't be used here. */
  otherScreen: { text: string; open: () => void };
  /** Shown below the password. */
  children?: ReactNode;
};

/** The address and password fields of the screens for logging in and registering. */
export function CredentialsForm({
  credentials,
  loading,
  isNewAccount,
  onSubmit,
  otherScreen,
  children,
}: Props) {
  const { email, password, isAddressRefused, emailInput, passwordInput } = credentials;

  const onTryAnotherEmail = () => {
    credentials.changeEmail('');
    credentials.changePassword('');
    emailInput.current?.focusInput();
  };

  return (
    <>
      <FormField
        autoCapitalize="none"
        autoComplete={isNewAccount ? 'email' : 'username'}
        autoCorrect={false}
        autoFocus
        clearButton={isAddressRefused}
        keyboardType="email-address"
        name="EMAIL"
        onChangeText={credentials.changeEmail}
        onClearInput={onTryAnotherEmail}
        onSubmitEditing={() => passwordInput.current?.focusInput()}
        problem={credentials.emailError}
        ref={emailInput}
        returnKeyType="done"
        value={email}
      />
      {!isAddressRefused && (
        <>
          <PasswordField
            autoComplete={isNewAccount ? 'new-password' : 'current-password'}
            name="PASSWORD"
            onChangeText={credentials.changePassword}
            onSubmitEditing={onSubmit}
            problem={credentials.passwordError}
            ref={passwordInput}
            value={password}
          />
          {children}
        </>
      )}
      <AuthSubmit
        disabled={!email || !password}
        link={isAddressRefused && { text: 'Try Another Email', onPress: onTryAnotherEmail }}
        loading={loading}
        onPress={isAddressRefused ? otherScreen.open : onSubmit}
        text={isAddressRefused ? otherScreen.text : 'Continue'}
      />
    </>
  );
}
