import { useSend } from '../../core/graphql/useSend';
import { logError } from '../../core/logging/log';
import { withHook } from '../../core/withHook';
import { appleLogin } from '../../platform/appleLogin';
import { APPLE_LOGIN_MUTATION, ASSOCIATE_ACCOUNT_WITH_APPLE_MUTATION } from './signInCatalog';
import { continueAfterAssociation, openAccount } from './socialSignIn';

function useAppleLogin() {
  const signIn = useSend(APPLE_LOGIN_MUTATION);
  const associateAccount = useSend(ASSOCIATE_ACCOUNT_WITH_APPLE_MUTATION);
  const onAppleLogin = async (dummyUser = false) => {
    try {
      const credential = await appleLogin.signIn();
      if (!credential) return;
      if (dummyUser) {
        const { data } = await associateAccount(credential);
        await continueAfterAssociation(data?.associateAccountWithApple);
        return;
      }
      const { data } = await signIn(credential);
      openAccount('apple', data?.appleLogin);
    } catch (error) {
      logError(error);
    }
  };
  return { onAppleLogin };
}
export type WithAppleLogin = ReturnType<typeof useAppleLogin>;
export const withAppleLogin = withHook(useAppleLogin);
