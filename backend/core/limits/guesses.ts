import { refuse } from '../refusals/errors.ts';
import { callerLimit } from './callerLimit.ts';
import type { Caller } from './callers.ts';

/** Limits wrong codes. People mistype some, and a whole family may do so behind one address. */
function guesses(limits: Parameters<typeof callerLimit>[0]) {
  const wrong = callerLimit(limits);
  return {
    /**
     * Call this before a code is checked, and `wasRight` if it is right: until then it counts as
     * wrong, so that many at once get no extra guesses.
     */
    count(caller: Caller) {
      if (wrong.allow(caller)) return;
      const minutes = wrong.minutesLeft(caller);
      const time = minutes === 1 ? 'a minute' : `${minutes} minutes`;
      refuse(`Too many wrong codes. Please try again in ${time}.`, 'UNAVAILABLE');
    },
    wasRight: (caller: Caller) => wrong.add(caller, -1),
  };
}

/**
 * There are so many codes of households that nobody hits one in years. Somebody who tries
 * nevertheless must not lock out everybody else in their mobile network for long.
 */
export const invitationGuesses = guesses({ perUser: 10, perNetwork: 60, minutes: 15 });

/** A reset code only has six digits, so whoever goes on guessing has to wait longer each time. */
export const resetCodeGuesses = guesses({
  perUser: 10,
  perNetwork: 30,
  minutes: 15,
  lengthens: true,
});
