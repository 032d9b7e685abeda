import type { Context, User } from '../core/graphql/context.ts';
import { rateLimit } from '../core/rateLimit.ts';
import { isPassword } from './passwords.ts';

const MOST_WRONG = 10;
const MINUTES = 5;

export const TRIED_TOO_OFTEN = `Too many wrong passwords. Please try again in ${MINUTES} minutes.`;

/**
 * Counted by the caller's address, so that a stranger's guesses don't lock out the owner, and by
 * the stored password, so that a new password works at once.
 */
const wrongTries = rateLimit(MOST_WRONG, MINUTES);

/** Each try counts as wrong until it is checked, so that many at once get no extra guesses. */
export async function tryPassword(user: User, password: string, { callerAddress }: Context) {
  const tries = `${user.passwordHash} from ${callerAddress}`;
  if (!wrongTries.allow(tries)) return 'too many tries';
  if (!(await isPassword(password, user.passwordHash))) return 'wrong';
  wrongTries.reset(tries);
  return 'right';
}
