import { isOwnMachine, NETWORK_SHARES, networksOf } from '../web/callerAddress.ts';
import { rateLimit } from './rateLimit.ts';

/** Who sends a request. Every `Context` is one. */
export type Caller = { user: { id: number } | null; callerAddress: string };

type Limits = {
  perUser?: number;
  /**
   * A household, an office or a school may share one address. Without this limit, one person could
   * come back as any number of guests.
   */
  perNetwork: number;
  minutes: number;
  lengthens?: boolean;
  /**
   * Users who have used less than this aren't stopped by what others in their network have used up: a mobile network
   * can have hundreds of users behind one address.
   */
  sparedUse?: number;
  /** Whether users on the server's own machine are only limited one by one. */
  sparesOwnMachine?: boolean;
};

/** Limits what a user, and everybody who calls from the same network, may do within some minutes. */
export function callerLimit({
  perUser = Number.POSITIVE_INFINITY,
  perNetwork,
  minutes,
  ...options
}: Limits) {
  const { lengthens, sparedUse = 0, sparesOwnMachine } = options;
  const users = rateLimit(perUser, minutes, { lengthens });
  const networks = NETWORK_SHARES.map(share => {
    const most = perNetwork * share;
    return { limit: rateLimit(most, minutes, { lengthens }), most };
  });
  const countsOfNetworks = ({ callerAddress }: Caller) =>
    sparesOwnMachine && isOwnMachine(callerAddress)
      ? []
      : networksOf(callerAddress).map((key, size) => ({ ...networks[size], key }));
  const countsOfUser = ({ user }: Caller) =>
    user ? [{ limit: users, key: String(user.id), most: perUser }] : [];
  const countsOf = (caller: Caller) => [...countsOfUser(caller), ...countsOfNetworks(caller)];
  const greatestPart = (counts: ReturnType<typeof countsOf>) =>
    Math.max(0, ...counts.map(({ limit, key, most }) => limit.used(key) / most));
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
    isUsedUp(caller: Caller) {
      const isSpared = caller.user && users.used(String(caller.user.id)) < sparedUse;
      const counts = isSpared ? countsOfUser(caller) : countsOf(caller);
      return counts.some(({ limit, key, most }) => limit.used(key) >= most);
    },
    /** Returns a number by which callers can be compared: the user's and the network's part of their limits. */
    partsUsed: (caller: Caller) =>
      greatestPart(countsOfUser(caller)) + greatestPart(countsOfNetworks(caller)),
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
