import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard } from 'react-native';
import { createAlias, track } from '../../core/analytics/track';
import { client } from '../../core/graphql/client';
import { request } from '../../core/graphql/send';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { isGuest, refetchUserQuerySilent } from '../../core/user/currentUser';
import { updateUser } from '../../core/user/updateUser';
import { alert } from '../../platform/controls/alert';
import { onBackButton } from '../../platform/keysAndFocus/backButton';
import { EMAIL_TAKEN_QUERY, REGISTER_MUTATION } from '../catalog/signInCatalog';
import { AuthForm } from '../components/AuthForm';
import { CredentialsForm } from '../components/CredentialsForm';
import { NamesForm } from '../components/NamesForm';
import { openSession } from '../openSession';
import { useCredentials } from '../useCredentials';
import { useNames } from '../useNames';

const FAILED = 'Registration failed. Please, try again later.';

async function isEmailTaken(email: string) {
  try {
    const { data } = await client.query({
      query: EMAIL_TAKEN_QUERY,
      variables: { email },
      fetchPolicy: 'network-only',
    });
    return data?.emailTaken === true;
  } catch (error) {
    // If the check fails, registering continues: the registration checks the address again.
    logError(error);
    return false;
  }
}

/** The first step asks for the address and the password, the second one for the names. */
export default function RegisterContainer({ navigation }: ScreenProps<'RegisterContainer'>) {
  const credentials = useCredentials();
  const names = useNames();
  const [isEnteringNames, setEnteringNames] = useState(false);
  const [loading, setLoading] = useState(false);

  const goBack = () => (isEnteringNames ? setEnteringNames(false) : navigation.goBack());
  const onDeviceBack = useEffectEvent(() => {
    const isAtNames = isEnteringNames && navigation.isFocused();
    if (isAtNames) goBack();
    return isAtNames;
  });
  // The device's back button would leave the screen and discard what the user typed.
  useEffect(() => onBackButton(onDeviceBack), []);

  const openLogin = () => navigation.replace('LoginContainer');
  const refuseTakenAddress = () => {
    credentials.refuseAddress('THAT E-MAIL IS ALREADY REGISTERED');
    setEnteringNames(false);
  };

  const enterNames = async () => {
    Keyboard.dismiss();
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
    isRegistered: true,
  };

  const registerNewUser = async () => {
    const answer = await request(REGISTER_MUTATION, { ...account, invitingUser: '' });
    track('SIGN_UP', { sign_up_method: 'email' });
    const { ok, message, user } = answer ?? {};
    if (user?.id && user.token) {
      createAlias(user.id);
      openSession(user.token);
      return;
    }
    if (ok === false && message) alert(message);
    openLogin();
  };

  const registerGuest = async () => {
    const { ok, message } = (await updateUser(account)) ?? {};
    if (message === 'Email is already taken') {
      refuseTakenAddress();
    } else if (ok === false) {
      alert(message ?? FAILED);
    } else {
      // The account exists now, even if this request fails.
      await refetchUserQuerySilent();
      navigation.goBack();
    }
  };

  const register = async () => {
    if (!names.check() || loading) return;
    setLoading(true);
    try {
      await (isGuest() ? registerGuest() : registerNewUser());
    } catch (error) {
      alert(FAILED);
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
