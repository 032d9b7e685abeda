import { logError } from '../core/logging/log';
import { openSheet } from '../core/sheets';
import { showFailure } from '../core/toast/failures';
import { isGuest, knownUser } from '../core/user/currentUser';

async function offerToRegister() {
  const { SignUpLogInModal } = await import('./components/SignUpLogInModal');
  openSheet(<SignUpLogInModal dummyUser />);
}

/** Asks a guest to register. Returns true if it did; the caller must then stop its own action. */
export function promptToRegister() {
  if (!knownUser()) logError(new Error('No user is known yet'));
  if (!isGuest()) return false;
  offerToRegister().catch(showFailure);
  return true;
}
