import { request } from '../../core/data/send';
import { logError } from '../../core/logging/log';
import { alert } from '../../platform/controls/alert';
import { appleLogin } from '../../platform/services/appleLogin';
import { APPLE_LOGIN_MUTATION, ASSOCIATE_ACCOUNT_WITH_APPLE_MUTATION } from './signInCatalog';
import { continueAfterAssociation, openAccount } from './socialSignIn';

/** Signs in with Apple, or links the Apple identity to a guest's account. */
export async function onAppleLogin(dummyUser = false) {
  try {
    const credential = await appleLogin.signIn();
    if (!credential) return;
    if (dummyUser) {
      const answer = await request(ASSOCIATE_ACCOUNT_WITH_APPLE_MUTATION, credential);
      await continueAfterAssociation(answer);
    } else openAccount('apple', await request(APPLE_LOGIN_MUTATION, credential));
  } catch (error) {
    alert('Login failed');
    logError(error);
  }
}
