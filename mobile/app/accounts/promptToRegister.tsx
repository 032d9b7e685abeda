import { logError } from '../core/logging/log';
import { openSheet } from '../core/sheets';
import { showFailure } from '../core/toast/failures';
import { isGuest, knownUser } from '../core/user/currentUser';

async function offerToRegister() {
  const { SignUpLogInModal } = await import('./components/SignUpLogInModal');
  openSheet(<SignUpLogInModal dummyUser />);
}

/** Offers a guest to register. Returns whether it did: the caller then gives up its own action. */
export function promptToRegister() {
  if (!knownUser()) logError(new Error('No user is known yet'));
  if (!isGuest()) return false;
  offerToRegister().catch(showFailure);
  return true;
}
