import { request } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import { isFacebookAuthSet } from '../../core/storage/records';
import { alert } from '../../platform/controls/alert';
import { facebookLogin } from '../../platform/services/facebookLogin';
import { ASSOCIATE_ACCOUNT_WITH_FACEBOOK_MUTATION, FACEBOOK_LOGIN_MUTATION } from './signInCatalog';
import { continueAfterAssociation, openAccount } from './socialSignIn';

const WITHOUT_TOKEN = {
  cancelled: 'Login cancelled',
  'email declined': 'You must allow access to your email in order to proceed.',
};

/** Signs in with Facebook, or links the Facebook identity to a guest's account. */
export async function onFacebookLogin(dummyUser = false) {
  try {
    const permission = await facebookLogin.logIn();
    if (permission.outcome !== 'allowed') {
      alert('', WITHOUT_TOKEN[permission.outcome]);
      return;
    }
    const { accessToken } = permission;
    if (dummyUser) {
      const answer = await request(ASSOCIATE_ACCOUNT_WITH_FACEBOOK_MUTATION, { accessToken });
      await continueAfterAssociation(answer);
      return;
    }
    const answer = await request(FACEBOOK_LOGIN_MUTATION, { accessToken });
    if (answer?.token) await isFacebookAuthSet(true);
    openAccount('facebook', answer);
  } catch (error) {
    alert('Login failed');
    logError(error);
  }
}
