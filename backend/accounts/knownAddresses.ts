import { callerLimit } from '../core/limits/callerLimit.ts';
import type { Caller } from '../core/limits/callers.ts';
import { refuse } from '../core/refusals/errors.ts';

const MINUTES = 15;

/**
 * A mobile network can have hundreds of users behind one address, but few of them sign
 * up at the same time.
 */
const lookUps = callerLimit({ perNetwork: 100, minutes: MINUTES });

/**
 * Call this before the caller learns whether an address has an account. Newcomers need to know it
 * for their own, but nobody for thousands.
 */
export function countLookUp(caller: Caller) {
  if (lookUps.allow(caller)) return;
  refuse(`Too many e-mail addresses. Please try again in ${MINUTES} minutes.`, 'UNAVAILABLE');
}
