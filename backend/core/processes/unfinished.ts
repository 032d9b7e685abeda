import type { Caller } from '../limits/callerLimit.ts';
import { isOwnMachine, NETWORK_SHARES, networksOf } from '../web/callerAddress.ts';

// A query that was interrupted keeps in memory what it has read until then. The server has room for some of
// them, but not for hundreds.

/** Further requests wait until one of these is done. Most screens are read without any interruption. */
const MOST_OF_USER = 4;
const MOST_OF_NETWORK = 6;

/** When there are so many in all, nobody gets a second one. */
const MANY = 8;

/** Who has none can begin one although others in the same network have reached these limits. */
const MORE_FOR_NEIGHBOURS = 2;

/** How many large answers are worked on at the same time, whoever has asked for them. */
const MOST_LARGE = 2;

/** What the server does for one request. */
export type Work = {
  readonly caller: Caller;
  /** Whether the answer has more rows than those that most households ask for. */
  isLarge: boolean;
};

const interrupted = new Set<Work>();
const large = new Set<Work>();

const keyOf = ({ user }: Caller) => `user ${user?.id}`;

function countsOf(caller: Caller) {
  const { user, callerAddress } = caller;
  const networks = isOwnMachine(callerAddress) ? [] : networksOf(callerAddress);
  return [
    ...(user ? [{ key: keyOf(caller), most: MOST_OF_USER, share: 1 }] : []),
    ...networks.map((key, size) => {
      const share = NETWORK_SHARES[size];
      return { key, most: MOST_OF_NETWORK * share, share };
    }),
  ];
}

/** Returns a function that tells which work may begin or go on now. */
export function memoryForWork() {
  const counts = new Map<string, number>();
  for (const { caller } of interrupted) {
    for (const { key } of countsOf(caller)) counts.set(key, (counts.get(key) ?? 0) + 1);
  }
  return (work: Work) => {
    if (interrupted.has(work)) return !work.isLarge || large.has(work) || large.size < MOST_LARGE;
    const more = work.caller.user && !counts.has(keyOf(work.caller)) ? MORE_FOR_NEIGHBOURS : 0;
    return countsOf(work.caller).every(
      ({ key, most, share }) =>
        (counts.get(key) ?? 0) < (interrupted.size < MANY ? most : share) + more,
    );
  };
}

export const noteInterruption = (work: Work) => interrupted.add(work);

/** Call this when work goes on, because a large answer may only do so together with few others. */
export function noteStart(work: Work) {
  if (work.isLarge) large.add(work);
}

export function noteEnd(work: Work) {
  interrupted.delete(work);
  large.delete(work);
}
