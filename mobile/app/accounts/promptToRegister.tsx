import { openOptionsModal } from '../core/actions/modalActions';
import { client } from '../core/graphql/client';
import { logError } from '../core/logging/log';
import { appStore } from '../core/store/appStore';
import { showFailure } from '../core/toast/failures';
import { USER_QUERY } from '../core/user/userCatalog';

async function offerToRegister() {
  const { SignUpLogInModal } = await import('./components/SignUpLogInModal');
  appStore.dispatch(openOptionsModal({ content: <SignUpLogInModal dummyUser /> }));
}

/** Offers a guest an account. Answers true when it does: the caller's action then has to wait. */
export function promptToRegister() {
  try {
    const user = client.readQuery({ query: USER_QUERY })?.me;
    if (!user) throw new Error('No user is known yet');
    if (user.isRegistered !== false) return false;
    offerToRegister().catch(showFailure);
    return true;
  } catch (error) {
    logError(error);
    return false;
  }
}
