import { type Caller, limitsFor } from '../limits/callers.ts';

// A query that was interrupted keeps in memory what it has read until then. The server has room for
// some of them, but not for hundreds.

/**
 * Further requests wait until one of these is done. Most screens are read without any interruption.
 */
const MOST_OF_USER = 4;
const MOST_OF_NETWORK = 6;

/** When there are so many in all, nobody gets a second one. */
const MANY = 8;

/** Whoever has none can begin one although others in the same network have reached these limits. */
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

const limitsOf = (caller: Caller, perUser = MOST_OF_USER, perNetwork = MOST_OF_NETWORK) =>
  limitsFor(caller, { perUser, perNetwork, sparesOwnMachine: true });

/** Returns a function that tells which work may begin or go on now. */
export function memoryForWork() {
  const counts = new Map<string, number>();
  const countOf = (key: string) => counts.get(key) ?? 0;
  for (const { caller } of interrupted) {
    for (const { key } of limitsOf(caller)) counts.set(key, countOf(key) + 1);
  }
  return (work: Work) => {
    if (interrupted.has(work)) return !work.isLarge || large.has(work) || large.size < MOST_LARGE;
    const { caller } = work;
    const hasNone = limitsFor(caller, { perUser: 1 }).some(({ key }) => countOf(key) === 0);
    const more = hasNone ? MORE_FOR_NEIGHBOURS : 0;
    const limits = interrupted.size < MANY ? limitsOf(caller) : limitsOf(caller, 1, 1);
    return limits.every(({ key, most }) => countOf(key) < most + more);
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
