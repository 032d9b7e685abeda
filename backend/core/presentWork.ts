import { AsyncLocalStorage } from 'node:async_hooks';
import { refuse } from './refusals/errors.ts';

// No list of limits foresees everything that takes long. So whatever the server does for somebody is
// refused when it has taken too long at a stretch. Long work asks the database or recognises words
// again and again, and both look at the clock here. Nobody has to set it: it follows each request,
// also after that has waited for something. (Work that is ended from outside, at any moment, leaves
// queues half changed, because `finally` doesn't run.)

/** Who sends a request. Every `Context` is one. */
export type Caller = { user: { id: number } | null; callerAddress: string };

/**
 * All that the server does by itself counts together, so that whoever uses the application goes
 * first.
 */
export const SERVER: Caller = { user: { id: 0 }, callerAddress: '127.0.0.1' };

/** No change or answer of a large family takes a third of it. */
export const MOST_MILLISECONDS = 2000;

const callers = new AsyncLocalStorage<Caller | undefined>();

/**
 * Whatever `work` does, now or later, is done and stored for this caller. Without one, it is the
 * server's own work, which may take long.
 */
export const workFor = <Result>(caller: Caller | undefined, work: () => Result) =>
  callers.run(caller, work);

/** Returns for whom something is stored. What the server does by itself may be of any size. */
export function presentWriter() {
  const caller = callers.getStore();
  return caller === SERVER ? undefined : caller;
}

/** What the server does until it can do something else. */
type Stretch = { caller: Caller; clock: number; work: number };

let present: Stretch | undefined;
let count = (_caller: Caller, _milliseconds: number) => {};

/** Calls `by` after each stretch of work with its time. */
export function countWork(by: typeof count) {
  count = by;
}

/** Doesn't count the time in which a busy machine works for other programs. */
function processorMilliseconds() {
  const { user, system } = process.threadCpuUsage();
  return (user + system) / 1000;
}

/** What follows has its own time, such as the answer to a change that is stored. */
export function endStretch() {
  const ended = present;
  present = undefined;
  if (ended) count(ended.caller, processorMilliseconds() - ended.work);
}

export function beginStretch(caller: Caller) {
  endStretch();
  present = { caller, clock: performance.now(), work: processorMilliseconds() };
  // Runs when nothing is left to do that doesn't wait for something else.
  setImmediate(endStretch);
}

/** Returns whether the server has worked for the present caller for longer than this, at a stretch. */
export function isLongerThan(milliseconds: number) {
  const caller = callers.getStore();
  if (!caller) return false;
  if (present?.caller !== caller) beginStretch(caller);
  const { clock, work } = present as Stretch;
  // Asking the clock takes no time.
  return performance.now() - clock > milliseconds && processorMilliseconds() - work > milliseconds;
}

/** Does what belongs to a change that is stored already, and can't be refused any more. */
export function finishWork(work: () => void) {
  const before = present;
  if (before) present = { ...before, clock: Number.POSITIVE_INFINITY };
  try {
    work();
  } finally {
    present = before;
  }
}

/** Call this in whatever may be repeated without end. */
export function mayGoOn() {
  if (isLongerThan(MOST_MILLISECONDS)) refuse('This is too much at once');
}
