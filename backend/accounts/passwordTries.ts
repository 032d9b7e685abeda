import type { Context, User } from '../core/graphql/context.ts';
import { networkOf } from '../core/limits/callerAddress.ts';
import { callerLimit } from '../core/limits/callerLimit.ts';
import { rateLimit } from '../core/limits/rateLimit.ts';
import { isPassword } from './passwords.ts';

const MOST_WRONG = 10;
const MINUTES = 5;

/** The wrong passwords may be those of others in the same network. */
export const TRIED_TOO_OFTEN = `Too many wrong passwords have come from your network. Please try again in ${MINUTES} minutes, or use another connection.`;

/**
 * Counted by the caller's network, so that a stranger's guesses don't lock out the owner, and by
 * the stored password, so that a new password works at once.
 */
const wrongTries = rateLimit(MOST_WRONG, MINUTES);

/** Otherwise one network could try the same few passwords with every account. */
const wrongTriesOfNetworks = callerLimit({ perNetwork: 5 * MOST_WRONG, minutes: MINUTES });

/** Each try counts as wrong until it is checked, so that many at once get no extra guesses. */
export async function tryPassword(user: User, password: string, caller: Context) {
  const network = networkOf(caller.callerAddress);
  const tries = `${user.passwordHash} from ${network}`;
  if (!wrongTries.allow(tries) || !wrongTriesOfNetworks.allow(caller)) return 'too many tries';
  if (!(await isPassword(password, user.passwordHash, caller))) return 'wrong';
  wrongTries.reset(tries);
  wrongTriesOfNetworks.add(caller, -1);
  return 'right';
}
