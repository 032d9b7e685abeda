import { ANSWERS } from 'backend/schema/answers';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { ThemeButtonText } from '../../components/buttons/ThemeButton';
import { track } from '../../core/analytics/track';
import { request } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { messageOf, showFailure } from '../../core/toast/failures';
import { isOffline } from '../../core/utils/offline';
import { alert } from '../../platform/controls/alert';
import { LOGIN_USER_MUTATION } from '../catalog/signInCatalog';
import { AuthForm } from '../components/AuthForm';
import { CredentialsForm } from '../components/CredentialsForm';
import { openSession } from '../openSession';
import { useCredentials } from '../useCredentials';

/** Without a connection, another password wouldn't help. */
function tellFailure(error: unknown) {
  if (isOffline(error)) return showFailure(error);
  logError(error);
  alert("Login failed. Click 'Forgot Password?' to reset your password", messageOf(error));
}

export default function LoginContainer({ navigation }: ScreenProps<'LoginContainer'>) {
  const credentials = useCredentials();
  const [loading, setLoading] = useState(false);
  const { email, password } = credentials;

  const sendCredentials = async () => {
    const answer = await request(LOGIN_USER_MUTATION, { email, password });
    const { ok, message, user } = answer ?? {};
    if (message === ANSWERS.unknownUser) {
      credentials.refuseAddress('THAT E-MAIL IS NOT REGISTERED TO AN ACCOUNT');
    } else if (message === ANSWERS.wrongPassword) {
      credentials.refusePassword('WRONG PASSWORD');
    } else if (ok === false) {
      alert('Wrong email or password', message ?? undefined);
    } else {
      if (!user?.token) throw new Error('The log-in was answered without a token');
      track('LOGIN', { sign_in_method: 'email' });
      openSession(user.token);
    }
  };

  const logIn = async () => {
    if (loading) return;
    Keyboard.dismiss();
    if (!credentials.check()) return credentials.focusProblem();
    setLoading(true);
    await sendCredentials().catch(tellFailure);
    setLoading(false);
  };

  return (
    <AuthForm title="Welcome back">
      <CredentialsForm
        credentials={credentials}
        loading={loading}
        onSubmit={logIn}
        otherScreen={{
          text: 'Register a New Account',
          open: () => navigation.replace('RegisterContainer'),
        }}
      >
        <ThemeButtonText
          hitSlop={14}
          onPress={() => navigation.replace('ResetPasswordContainer')}
          style={{ alignSelf: 'flex-end', marginTop: 15 }}
          text="Forgot password?"
        />
      </CredentialsForm>
    </AuthForm>
  );
}
