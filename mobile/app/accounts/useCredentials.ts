import { useRef, useState } from 'react';
import type { ThemeTextInput } from '../components/fields/ThemeTextInput';
import { emailProblem, passwordProblem } from './credentials';

type Problem = string | false;

/** The address and the password that the user enters in a `CredentialsForm`. */
export function useCredentials() {
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [emailError, setEmailError] = useState<Problem>(false);
  const [passwordError, setPasswordError] = useState<Problem>(false);
  const [isAddressRefused, setAddressRefused] = useState(false);
  const emailInput = useRef<ThemeTextInput>(null);
  const passwordInput = useRef<ThemeTextInput>(null);
  return {
    email,
    password,
    emailError,
    passwordError,
    /** The form then asks for another address, or offers the other screen. */
    isAddressRefused,
    emailInput,
    passwordInput,
    changeEmail(text: string) {
      // Keyboards that complete an address add a blank.
      setEmail(text.trim());
      setEmailError(false);
      setAddressRefused(false);
    },
    changePassword(text: string) {
      setPassword(text);
      setPasswordError(false);
      setAddressRefused(false);
    },
    refuseAddress(reason: string) {
      setEmailError(reason);
      setAddressRefused(true);
    },
    refusePassword(reason: string) {
      setPassword('');
      setPasswordError(reason);
      passwordInput.current?.focusInput();
    },
    /** Shows what is wrong with the texts, and returns whether they can be sent. */
    check() {
      setEmailError(emailProblem(email));
      setPasswordError(passwordProblem(password));
      return !emailProblem(email) && !passwordProblem(password);
    },
    focusProblem() {
      if (emailProblem(email)) emailInput.current?.focusInput();
      if (passwordProblem(password)) passwordInput.current?.focusInput();
    },
  };
}

export type Credentials = ReturnType<typeof useCredentials>;
