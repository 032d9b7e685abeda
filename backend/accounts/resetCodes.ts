import { randomInt } from 'node:crypto';
import { one, run } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import { hashPassword, isPassword } from './passwords.ts';

export const MINUTES_VALID = 15;
const TRIES = 5;

const endOfValidity = () => Date.now() + MINUTES_VALID * 60_000;

type ResetCode = { codeHash: string; triesLeft: number };

const validCode = (userId: number) =>
  one<ResetCode>('SELECT * FROM resetCodes WHERE userId = ? AND expiresAt > ?', userId, Date.now());

type Owner = Pick<User, 'id' | 'email'>;

/** A code only proves the address to which it was sent, and the user may have entered another one since. */
const codeFor = ({ email }: Owner, code: string) => `${code} for ${email?.toLowerCase()}`;

/**
 * Returns a code of six digits, or nothing if all tries of the last code are used up: asking for a
 * new code must not allow more guesses.
 */
export async function newResetCode(user: Owner) {
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  const codeHash = await hashPassword(codeFor(user, code));
  // Read after the hashing, because guesses may have arrived in the meantime.
  const triesLeft = validCode(user.id)?.triesLeft ?? TRIES;
  if (triesLeft === 0) return null;
  run(
    'REPLACE INTO resetCodes (userId, codeHash, expiresAt, triesLeft) VALUES (?, ?, ?, ?)',
    user.id,
    codeHash,
    endOfValidity(),
    triesLeft,
  );
  return code;
}

/**
 * Each wrong guess uses up a try, even if many arrive at the same time. After the right one there is time
 * to choose a password, also if the mail took long.
 */
export async function isResetCode(user: Owner, guess: string) {
  const code = validCode(user.id);
  const mayTry = run(
    'UPDATE resetCodes SET triesLeft = triesLeft - 1 WHERE userId = ? AND triesLeft > 0',
    user.id,
  );
  const isRight = () => isPassword(codeFor(user, guess.trim()), code?.codeHash ?? null);
  if (!code || !mayTry || !(await isRight())) return false;
  run(
    'UPDATE resetCodes SET triesLeft = triesLeft + 1, expiresAt = ? WHERE userId = ?',
    endOfValidity(),
    user.id,
  );
  return true;
}

export const forgetResetCode = (userId: number) =>
  run('DELETE FROM resetCodes WHERE userId = ?', userId);
