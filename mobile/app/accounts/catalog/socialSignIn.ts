import { createAlias, track } from '../../core/analytics/track';
import { logError } from '../../core/logging/log';
import { refetchUserQuerySilent } from '../../core/user/currentUser';
import dayjs from '../../core/utils/dayjs';
import { alert } from '../../platform/controls/alert';
import { openSession } from '../openSession';

type Network = 'apple' | 'facebook';
type Account = { id: string; dateJoined?: string | null };
type Answer = { token?: string | null; message?: string | null };

const NEW_ACCOUNT_MINUTES = 3;

/**
 * The same mutation registers and logs in, so only the account's age tells which of the two it was.
 */
function trackSignUp({ id, dateJoined }: Account, network: Network) {
  if (dateJoined && dayjs().diff(dateJoined, 'minute') < NEW_ACCOUNT_MINUTES) {
    createAlias(id);
    track('SIGN_UP', { sign_up_method: network });
  } else {
    track('LOGIN', { sign_in_method: network });
  }
}

function showRefusal(message?: string | null) {
  alert('Login failed', message ?? undefined);
  logError(new Error('A social sign-in was refused'));
}

export function openAccount(
  network: Network,
  { user, token, message }: Answer & { user?: Account | null } = {},
) {
  if (user) trackSignUp(user, network);
  if (token) openSession(token);
  else showRefusal(message);
}

/** Continues after a guest has linked an Apple or Facebook identity to the account. */
export async function continueAfterAssociation(answer: Answer & { success?: boolean } = {}) {
  const { token, success, message } = answer;
  // The identity already has its own account, which now replaces the guest's.
  if (token) openSession(token);
  else if (success === false) showRefusal(message);
  else await refetchUserQuerySilent();
}
