/*
 * Registers a user by e-mail in two steps that share one screen, with isEnteringNames choosing the
 * form. The state of both forms is held here, so what was typed outlasts a switch between them.
 * enterNames checks the credentials and moves on; register then sends both steps' values at once,
 * either as a new account or as an update of the guest's. An address found to be taken at either
 * point leads back to the first step.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useDeviceBack } from '../../components/hooks/useDeviceBack';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { isGuest } from '../../core/user/currentUser';
import { alert } from '../../platform/controls/alert';
import { AuthForm } from '../components/AuthForm';
import { CredentialsForm } from '../components/CredentialsForm';
import { NamesForm } from '../components/NamesForm';
import { isEmailTaken, REGISTRATION_FAILED, registerGuest, registerNewUser } from '../registration';
import { useCredentials } from '../useCredentials';
import { useNames } from '../useNames';

/** The first step asks for the address and the password, the second one for the names. */
export default function RegisterContainer({ navigation }: ScreenProps<'RegisterContainer'>) {
  const credentials = useCredentials();
  const names = useNames();
  const [isEnteringNames, setEnteringNames] = useState(false);
  const [loading, setLoading] = useState(false);

  const goBack = () => (isEnteringNames ? setEnteringNames(false) : navigation.goBack());
  // The flag is true only while the names are shown. On the first step, going back means leaving
  // the screen.
  useDeviceBack(goBack, isEnteringNames);

  const openLogin = () => navigation.replace('LoginContainer');
  const refuseTakenAddress = () => {
    credentials.refuseAddress('THAT E-MAIL IS ALREADY REGISTERED');
    setEnteringNames(false);
  };

  const enterNames = async () => {
    Keyboard.dismiss();
    // The loading test ignores a second press while the address is still being checked.
    if (loading || !credentials.check()) return;
    setLoading(true);
    if (await isEmailTaken(credentials.email)) refuseTakenAddress();
    else setEnteringNames(true);
    setLoading(false);
  };

  const account = {
    email: credentials.email,
    password: credentials.password,
    firstName: names.firstName,
    lastName: names.lastName,
  };

  const register = async () => {
    if (!names.check() || loading) return;
    setLoading(true);
    try {
      // Asked when submitting, not when rendering, so the user's state at that moment decides.
      if (!isGuest()) {
        // A falsy result means there is no session to go on with, so the user has to log in.
        if (!(await registerNewUser(account))) openLogin();
      } else {
        const outcome = await registerGuest(account);
        // Any outcome other than these two leaves the names on screen for another try.
        if (outcome === 'EMAIL_TAKEN') refuseTakenAddress();
        if (outcome === 'REGISTERED') navigation.goBack();
      }
    } catch (error) {
      alert(REGISTRATION_FAILED);
      logError(error);
    }
    setLoading(false);
  };

  return (
    <AuthForm goBack={goBack} title={isEnteringNames ? 'What is your name?' : 'Create an account'}>
      {isEnteringNames ? (
        <NamesForm loading={loading} names={names} onSubmit={register} />
      ) : (
        <CredentialsForm
          credentials={credentials}
          isNewAccount
          loading={loading}
          onSubmit={enterNames}
          otherScreen={{ text: 'Try To Login Instead', open: openLogin }}
        />
      )}
    </AuthForm>
  );
}
