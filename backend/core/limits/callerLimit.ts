import { isOwnMachine, networkOf } from '../web/callerAddress.ts';
import { rateLimit } from './rateLimit.ts';

/** Who sends a request. Every `Context` is one. */
export type Caller = { user: { id: number } | null; callerAddress: string };

type Limits = {
  perUser: number;
  /**
   * A household, an office or a school may share one address. Without this limit, one person could
   * come back as any number of guests.
   */
  perNetwork: number;
  minutes: number;
  lengthens?: boolean;
  /** Whether users on the server's own machine are only limited one by one. */
  sparesOwnMachine?: boolean;
};

/** Limits what a user, and everybody who calls from the same network, may do within some minutes. */
export function callerLimit({ perUser, perNetwork, minutes, ...options }: Limits) {
  const { lengthens, sparesOwnMachine } = options;
  const users = rateLimit(perUser, minutes, { lengthens });
  const networks = rateLimit(perNetwork, minutes, { lengthens });
  const countsOf = ({ user, callerAddress }: Caller) => [
    ...(user ? [{ limit: users, key: String(user.id), most: perUser }] : []),
    ...(sparesOwnMachine && isOwnMachine(callerAddress)
      ? []
      : [{ limit: networks, key: networkOf(callerAddress), most: perNetwork }]),
  ];
  return {
    /** Counts one more time, or returns false if one of the limits is reached. */
    allow(caller: Caller, amount = 1) {
      const counts = countsOf(caller);
      if (counts.some(({ limit, key, most }) => limit.used(key) + amount > most)) return false;
      for (const { limit, key } of counts) limit.add(key, amount);
      return true;
    },
    /** Counts what has happened already, even beyond the limits. A negative amount takes it back. */
    add(caller: Caller, amount: number) {
      for (const { limit, key } of countsOf(caller)) limit.add(key, amount);
    },
    isUsedUp: (caller: Caller) =>
      countsOf(caller).some(({ limit, key, most }) => limit.used(key) >= most),
    /** Returns a number by which callers can be compared: the user's and the network's part of their limits. */
    partsUsed: (caller: Caller) =>
      countsOf(caller).reduce((sum, { limit, key, most }) => sum + limit.used(key) / most, 0),
    /** Returns how long a caller has to wait who has reached a limit. */
    minutesLeft: (caller: Caller) =>
      Math.max(
        1,
        ...countsOf(caller)
          .filter(({ limit, key, most }) => limit.used(key) >= most)
          .map(({ limit, key }) => limit.minutesLeft(key)),
      ),
  };
}
