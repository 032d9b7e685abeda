import { ANSWERS } from 'backend/schema/answers';
import { createAlias, track } from '../core/analytics/track';
import { readNow } from '../core/data/read';
import { request } from '../core/data/send';
import { logError } from '../core/logging/log';
import { refetchUserQuerySilent } from '../core/user/currentUser';
import { updateUser } from '../core/user/updateUser';
import { alert } from '../platform/controls/alert';
import { EMAIL_TAKEN_QUERY, REGISTER_MUTATION } from './catalog/signInCatalog';
import { openSession } from './openSession';

export const REGISTRATION_FAILED = 'Registration failed. Please, try again later.';

export async function isEmailTaken(email: string) {
  try {
    return (await readNow(EMAIL_TAKEN_QUERY, { email })).emailTaken === true;
  } catch (error) {
    // If the check fails, registering continues: the registration checks the address again.
    logError(error);
    return false;
  }
}

type Account = { email: string; password: string; firstName: string; lastName: string };

/** Creates an account and signs in. Resolves to whether the user is signed in now. */
export async function registerNewUser(account: Account) {
  const variables = { ...account, isRegistered: true, invitingUser: '' };
  const answer = await request(REGISTER_MUTATION, variables);
  track('SIGN_UP', { sign_up_method: 'email' });
  const { ok, message, user } = answer ?? {};
  if (user?.id && user.token) {
    createAlias(user.id);
    openSession(user.token);
    return true;
  }
  if (ok === false && message) alert(message);
  return false;
}

/** Turns the guest into a registered user, who keeps everything. */
export async function registerGuest(account: Account) {
  const { ok, message } = (await updateUser({ ...account, isRegistered: true })) ?? {};
  if (message === ANSWERS.emailTaken) return 'EMAIL_TAKEN';
  if (ok === false) {
    alert(message ?? REGISTRATION_FAILED);
    return 'REFUSED';
  }
  // The account exists now, even if this request fails.
  await refetchUserQuerySilent();
  return 'REGISTERED';
}
