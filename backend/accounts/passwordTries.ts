import type { Context, User } from '../core/context.ts';
import { isPassword } from './passwords.ts';

const MOST_WRONG = 10;
const MINUTES = 5;

export const TRIED_TOO_OFTEN = `Too many wrong passwords. Please try again in ${MINUTES} minutes.`;

/**
 * Counted by the caller's address, so that a stranger's guesses don't lock the owner out, and by the
 * stored password, so that a new one can be used at once.
 */
const wrongTries = new Map<string, number>();

/** Each try counts as wrong until it is checked, so that many at once get no extra guesses. */
export async function tryPassword(user: User, password: string, { callerAddress }: Context) {
  const tries = `${user.passwordHash} from ${callerAddress}`;
  const before = wrongTries.get(tries) ?? 0;
  if (before === MOST_WRONG) return 'too many tries';
  if (before === 0) setTimeout(() => wrongTries.delete(tries), MINUTES * 60 * 1000).unref();
  wrongTries.set(tries, before + 1);
  if (!(await isPassword(password, user.passwordHash))) return 'wrong';
  wrongTries.delete(tries);
  return 'right';
}
