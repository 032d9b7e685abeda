import { isOwnMachine } from './callerAddress.ts';
import { type Caller, limitsFor } from './callers.ts';
import { concurrencyLimit } from './concurrencyLimit.ts';

/**
 * The part of a network's limit that each user has whatever others there do. It is enough for what
 * one device does at a time, such as importing some orders.
 */
const PART_OF_USER = 1 / 20;

/**
 * Limits how much may go on at the same time for everybody in a network. On the server's own
 * machine, each user counts apart.
 */
export function networkConcurrencyLimit(most: number) {
  const running = concurrencyLimit(most);

  function startWithin(limits: ReturnType<typeof limitsFor>, amount: number) {
    const started: string[] = [];
    const end = () => {
      for (const key of started) running.end(key, amount);
    };
    for (const { key, most: mostOfKey } of limits) {
      if (!running.start(key, amount, mostOfKey)) return end();
      started.push(key);
    }
    return end;
  }

  return {
    /** Returns the function to call at the end, or nothing if it may not start. */
    start(caller: Caller, amount = 1) {
      const isOwn = isOwnMachine(caller.callerAddress);
      const limits = limitsFor(caller, isOwn ? { perUser: most } : { perNetwork: most });
      const end = startWithin(limits, amount);
      if (end || !caller.user) return end;
      return startWithin(limitsFor(caller, { perUser: most * PART_OF_USER }), amount);
    },
  };
}
