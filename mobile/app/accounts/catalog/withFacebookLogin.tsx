import { useSend } from '../../core/graphql/useSend';
import { logError } from '../../core/logging/log';
import { isFacebookAuthSet } from '../../core/storage/records';
import { withHook } from '../../core/withHook';
import { alert } from '../../platform/alert';
import { facebookLogin } from '../../platform/facebookLogin';
import { ASSOCIATE_ACCOUNT_WITH_FACEBOOK_MUTATION, FACEBOOK_LOGIN_MUTATION } from './signInCatalog';
import { continueAfterAssociation, openAccount } from './socialSignIn';

const WITHOUT_TOKEN = {
  cancelled: 'Login cancelled',
  'email declined': 'You must allow access to your email in order to proceed.',
};

function useFacebookLogin() {
  const socialLogin = useSend(FACEBOOK_LOGIN_MUTATION);
  const associateAccount = useSend(ASSOCIATE_ACCOUNT_WITH_FACEBOOK_MUTATION);
  const onFacebookLogin = async (dummyUser = false) => {
    try {
      const answer = await facebookLogin.logIn();
      if (answer.outcome !== 'allowed') {
        alert('', WITHOUT_TOKEN[answer.outcome]);
        return;
      }
      const { accessToken } = answer;
      if (dummyUser) {
        const { data } = await associateAccount({ accessToken });
        await continueAfterAssociation(data?.associateAccountWithFacebook);
        return;
      }
      const { data } = await socialLogin({ accessToken });
      if (data?.facebookLogin.token) await isFacebookAuthSet(true);
      openAccount('facebook', data?.facebookLogin);
    } catch (error) {
      alert('Login failed');
      logError(error);
    }
  };
  return { onFacebookLogin };
}
export type WithFacebookLogin = ReturnType<typeof useFacebookLogin>;
export const withFacebookLogin = withHook(useFacebookLogin);
