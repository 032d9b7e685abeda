import { randomInt } from 'node:crypto';
import { one, run } from '../core/database/database.ts';
import { decrypt, encrypt } from '../core/database/secret.ts';
import type { Stored } from '../core/database/tables.d.ts';
import { DAY_MINUTES, DAY_MS, MINUTE_MS } from '../core/dates/durations.ts';

export const MINUTES_VALID = 15;
const TRIES = 5;

const LONGEST_PAUSE_MINUTES = DAY_MINUTES;
/** After so long without wrong guesses, the pauses are short again. */
const DAYS_REMEMBERED = 30;

const inMinutes = (minutes: number) => Date.now() + minutes * MINUTE_MS;

type ResetCode = Stored['resetCodes'];

const storedCode = (userId: number) =>
  one<ResetCode>`SELECT * FROM resetCodes WHERE userId = ${userId}`;

const validCode = (userId: number) => {
  const code = storedCode(userId);
  return code && code.expiresAt > Date.now() ? code : undefined;
};

const randomCode = () => String(randomInt(1_000_000)).padStart(6, '0');

/**
 * Returns a code of six digits, or nothing during the pause after too many wrong guesses. Whoever
 * asks again gets the same one while it is valid, because nobody knows which mail arrives first,
 * but no more guesses. The database ends a code when the account gets another password or address.
 */
export function newResetCode(userId: number) {
  const valid = validCode(userId);
  if (valid?.triesLeft === 0) return undefined;
  const code = valid ? decrypt(valid.encryptedCode) : randomCode();
  const last = storedCode(userId);
  const isRecent = last && last.expiresAt > Date.now() - DAYS_REMEMBERED * DAY_MS;
  run`
    REPLACE INTO resetCodes (userId, encryptedCode, expiresAt, triesLeft, pauses)
    VALUES (${userId}, ${encrypt(code)}, ${inMinutes(MINUTES_VALID)}, ${valid?.triesLeft ?? TRIES},
    ${isRecent ? last.pauses : 0})`;
  return code;
}

/** Each pause is twice as long as the one before. */
function beginPause(userId: number, { pauses }: ResetCode) {
  const minutes = Math.min(MINUTES_VALID * 2 ** pauses, LONGEST_PAUSE_MINUTES);
  run`
    UPDATE resetCodes SET expiresAt = ${inMinutes(minutes)}, pauses = pauses + 1
    WHERE userId = ${userId}`;
}

/** A code is over when its time or its tries have ended, whatever the guess is. */
export type ResetGuess = 'right' | 'wrong' | 'over';

/**
 * Each wrong guess uses up a try. After the right one there is time to choose a password, also
 * if the mail took long.
 */
export function guessResetCode(userId: number, guess: string): ResetGuess {
  const code = validCode(userId);
  if (!code || code.triesLeft === 0) return 'over';
  if (guess.trim() === decrypt(code.encryptedCode)) {
    run`UPDATE resetCodes SET expiresAt = ${inMinutes(MINUTES_VALID)} WHERE userId = ${userId}`;
    return 'right';
  }
  run`UPDATE resetCodes SET triesLeft = triesLeft - 1 WHERE userId = ${userId}`;
  if (code.triesLeft > 1) return 'wrong';
  beginPause(userId, code);
  return 'over';
}

export const forgetResetCode = (userId: number) =>
  run`DELETE FROM resetCodes WHERE userId = ${userId}`;
