import { refuse } from '../graphql/errors.ts';
import { type Caller, callerLimit } from './callerLimit.ts';

/**
 * Wrong codes, whatever they would open. People mistype some, and a whole family may do so behind
 * one address. Whoever goes on guessing has to wait longer each time.
 */
const wrongGuesses = callerLimit({ perUser: 10, perNetwork: 30, minutes: 15, lengthens: true });

/**
 * Call this before a code is checked, and `wasRight` if it is right: until then it counts as wrong, so
 * that many at once get no extra guesses.
 */
export function countGuess(caller: Caller) {
  if (wrongGuesses.allow(caller)) return;
  const minutes = wrongGuesses.minutesLeft(caller);
  refuse(`Too many wrong codes. Please try again in ${minutes} minutes.`, 'UNAVAILABLE');
}

export const wasRight = (caller: Caller) => wrongGuesses.add(caller, -1);
