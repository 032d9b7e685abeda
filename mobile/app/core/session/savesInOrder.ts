/**
 * A delayed change. It is sent earlier when another change of the same things or the sign-out needs
 * it.
 */
type Waiting = {
  things: readonly string[];
  send: () => Promise<unknown>;
  timer: ReturnType<typeof setTimeout>;
  /** Called when a newer change of the same things replaces this one, which is then never sent. */
  onReplaced?: () => void;
};

const waiting = new Set<Waiting>();
/** For each thing, the latest change that was sent and isn't answered yet. */
const underWay = new Map<string, Promise<unknown>>();

/**
 * Functions that end the wait for earlier answers: each sends its change before it returns.
 */
const inLine = new Set<() => void>();

const afterAnswers = <Answer>(earlier: Promise<unknown>[], save: () => Promise<Answer>) =>
  new Promise<Answer>(resolve => {
    const go = () => {
      if (inLine.delete(go)) resolve(save());
    };
    inLine.add(go);
    Promise.allSettled(earlier).then(go);
  });

const waitingFor = (things: readonly string[]) =>
  [...waiting].filter(change => change.things.some(thing => things.includes(thing)));

/** Returns false when the change has been sent already. */
function callOff(change: Waiting) {
  clearTimeout(change.timer);
  return waiting.delete(change);
}

const sendNow = (change: Waiting) => (callOff(change) ? change.send() : undefined);

function sendLater(
  things: readonly string[],
  send: () => Promise<unknown>,
  delayMs: number,
  onReplaced?: () => void,
) {
  const timer = setTimeout(() => sendNow(change), delayMs);
  const change: Waiting = { things, send, timer, onReplaced };
  waiting.add(change);
  return change;
}

/**
 * Sends a change after all earlier changes of the same things have been answered, so that the
 * latest one wins. Delayed earlier changes are sent first.
 */
export function saveInOrder<Answer>(things: readonly string[], save: () => Promise<Answer>) {
  for (const change of waitingFor(things)) sendNow(change);
  const earlier = things.flatMap(thing => underWay.get(thing) ?? []);
  const sent = earlier.length > 0 ? afterAnswers(earlier, save) : save();
  for (const thing of things) underWay.set(thing, sent);

  const finish = () => {
    for (const thing of things) if (underWay.get(thing) === sent) underWay.delete(thing);
  };
  sent.then(finish, finish);
  return sent;
}

/** For quick presses: only the last change of a series is sent. The others resolve to undefined. */
export const saveAfterPause = <Answer>(
  things: readonly string[],
  save: () => Promise<Answer>,
  pauseMs: number,
) =>
  new Promise<Answer | undefined>(resolve => {
    for (const change of waitingFor(things)) {
      if (!change.onReplaced) sendNow(change);
      else if (callOff(change)) change.onReplaced();
    }
    const send = () => {
      const sent = saveInOrder(things, save);
      resolve(sent);
      return sent;
    };
    sendLater(things, send, pauseMs, () => resolve(undefined));
  });

/**
 * For changes that can be undone for a while. `save` runs when that time is over, or when the same
 * things change again. Returns a function that cancels the change, and tells whether it was still
 * in time.
 */
export function saveUnlessUndone(
  things: readonly string[],
  save: () => Promise<unknown>,
  undoWindowMs: number,
) {
  for (const change of waitingFor(things)) sendNow(change);
  const change = sendLater(things, save, undoWindowMs);
  return () => callOff(change);
}

/**
 * Sends everything at once, because the application may be closed at any time. Returns whether a
 * change was still delayed.
 */
export function sendDelayedSaves() {
  const isAnyWaiting = waiting.size > 0;
  for (const change of waiting) sendNow(change);
  for (const go of inLine) go();
  return isAnyWaiting;
}

/**
 * Called before signing out. Resolves when everything has been saved. Later answers are ignored, so
 * nothing may wait for them.
 */
export function sendPendingSaves() {
  const hurried = [...waiting].map(async change => sendNow(change));
  const all = Promise.allSettled([...hurried, ...underWay.values()]);
  underWay.clear();
  return all;
}
