import { isOwnMachine, NETWORK_SHARES, networksOf } from '../web/callerAddress.ts';
import type { Caller } from './callerLimit.ts';
import { concurrencyLimit } from './concurrencyLimit.ts';

/**
 * Limits how much may go on at the same time for everybody in a network. On the server's own machine, each
 * user counts apart.
 */
export function networkConcurrencyLimit(most: number) {
  const counts = NETWORK_SHARES.map(share => concurrencyLimit(most * share));
  return {
    /** Returns the function to call at the end, or nothing if it may not start. */
    start({ user, callerAddress }: Caller, amount = 1) {
      const keys = isOwnMachine(callerAddress) ? [`user ${user?.id}`] : networksOf(callerAddress);
      const started: (() => void)[] = [];
      const end = () => {
        for (const endOne of started) endOne();
      };
      for (const [size, key] of keys.entries()) {
        if (!counts[size].start(key, amount)) return end();
        started.push(() => counts[size].end(key, amount));
      }
      return end;
    },
  };
}
