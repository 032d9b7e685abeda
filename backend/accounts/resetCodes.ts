import { randomInt } from 'node:crypto';
import { one, run } from '../core/database/database.ts';
import { DAY_MINUTES, DAY_MS, MINUTE_MS } from '../core/dates/durations.ts';
import type { Context, User } from '../core/graphql/context.ts';
import { hashPassword, isPassword } from './passwords.ts';

export const MINUTES_VALID = 15;
const TRIES = 5;

const LONGEST_PAUSE_MINUTES = DAY_MINUTES;
/** After so long without wrong guesses, the pauses are short again. */
const DAYS_REMEMBERED = 30;

const inMinutes = (minutes: number) => Date.now() + minutes * MINUTE_MS;

type ResetCode = { codeHash: string; expiresAt: number; triesLeft: number; pauses: number };

const storedCode = (userId: number) =>
  one<ResetCode>('SELECT * FROM resetCodes WHERE userId = ?', userId);

const validCode = (userId: number) => {
  const code = storedCode(userId);
  return code && code.expiresAt > Date.now() ? code : undefined;
};

/** Whether there is no new code, because the tries of the last one are used up. */
const isPaused = (userId: number) => validCode(userId)?.triesLeft === 0;

type Owner = Pick<User, 'id' | 'email'>;

/** A code only proves the address to which it was sent, and the user may have entered another one since. */
const codeFor = ({ email }: Owner, code: string) => `${code} for ${email?.toLowerCase()}`;

/**
 * Returns a code of six digits, or nothing during a pause. Asking for a new code doesn't allow more
 * guesses.
 */
export async function newResetCode(user: Owner, caller: Context) {
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  const codeHash = await hashPassword(codeFor(user, code), caller);
  // Read after the hashing, because guesses may have arrived in the meantime.
  if (isPaused(user.id)) return undefined;
  const last = storedCode(user.id);
  const isRecent = last && last.expiresAt > Date.now() - DAYS_REMEMBERED * DAY_MS;
  run(
    'REPLACE INTO resetCodes (userId, codeHash, expiresAt, triesLeft, pauses) VALUES (?, ?, ?, ?, ?)',
    user.id,
    codeHash,
    inMinutes(MINUTES_VALID),
    validCode(user.id)?.triesLeft ?? TRIES,
    isRecent ? last.pauses : 0,
  );
  return code;
}

/** Each pause is twice as long as the one before. */
function beginPause(userId: number, { pauses }: ResetCode) {
  const minutes = Math.min(MINUTES_VALID * 2 ** pauses, LONGEST_PAUSE_MINUTES);
  run(
    'UPDATE resetCodes SET expiresAt = ?, pauses = pauses + 1 WHERE userId = ?',
    inMinutes(minutes),
    userId,
  );
}

/** A code is over when its time or its tries have ended, whatever the guess is. */
export type ResetGuess = 'right' | 'wrong' | 'over';

/**
 * Each wrong guess uses up a try, even if many arrive at the same time. After the right one there is time
 * to choose a password, also if the mail took long.
 */
export async function guessResetCode(
  user: Owner,
  guess: string,
  caller: Context,
): Promise<ResetGuess> {
  const code = validCode(user.id);
  const mayTry =
    code &&
    run(
      'UPDATE resetCodes SET triesLeft = triesLeft - 1 WHERE userId = ? AND triesLeft > 0',
      user.id,
    );
  if (!mayTry) return 'over';
  if (code.triesLeft === 1) beginPause(user.id, code);
  if (!(await isPassword(codeFor(user, guess.trim()), code.codeHash, caller))) {
    return isPaused(user.id) ? 'over' : 'wrong';
  }
  run(
    'UPDATE resetCodes SET triesLeft = triesLeft + 1, expiresAt = ?, pauses = ? WHERE userId = ?',
    inMinutes(MINUTES_VALID),
    code.pauses,
    user.id,
  );
  return 'right';
}

export const forgetResetCode = (userId: number) =>
  run('DELETE FROM resetCodes WHERE userId = ?', userId);
