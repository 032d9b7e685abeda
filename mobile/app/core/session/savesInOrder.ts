/** A change that is sent after a delay, or earlier if another change or the sign-out requires it. */
type Waiting = {
  things: readonly string[];
  send: () => Promise<unknown>;
  timer: ReturnType<typeof setTimeout>;
  /** Set for a change that needn't be sent when a newer one of the same things replaces it. */
  onReplaced?: () => void;
};

const waiting = new Set<Waiting>();
/** The newest change of each thing that has been sent and not answered yet. */
const underWay = new Map<string, Promise<unknown>>();

/** Functions that send changes at once which wait for the answers to earlier ones. */
const inLine = new Set<() => void>();

const answered = (earlier: Promise<unknown>[]) =>
  new Promise<void>(resolve => {
    const go = () => {
      inLine.delete(go);
      resolve();
    };
    inLine.add(go);
    Promise.allSettled(earlier).then(go);
  });

const waitingFor = (things: readonly string[]) =>
  [...waiting].filter(change => change.things.some(thing => things.includes(thing)));

/** Returns whether that was still possible. */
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
 * Sends a change once all earlier ones of the same things have been answered, so that the last one
 * made is the last one stored. An earlier one that still waits goes first.
 */
export function saveInOrder<Answer>(things: readonly string[], save: () => Promise<Answer>) {
  for (const change of waitingFor(things)) sendNow(change);
  const earlier = things.flatMap(thing => underWay.get(thing) ?? []);
  const sent = earlier.length > 0 ? answered(earlier).then(save) : save();
  for (const thing of things) underWay.set(thing, sent);

  const finish = () => {
    for (const thing of things) if (underWay.get(thing) === sent) underWay.delete(thing);
  };
  sent.then(finish, finish);
  return sent;
}

/** For quick presses: only the last change of a burst is sent, the others resolve to undefined. */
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
 * For what can be undone for a while: `save` runs when that is over, or when the things are changed
 * again. Returns the function that cancels it, which returns whether that was still possible.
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
 * For when the application may end at any time: sends all that still waits, for its time or for the
 * answer to an earlier change. Returns whether any change was still delayed.
 */
export function sendDelayedSaves() {
  const isAnyWaiting = waiting.size > 0;
  for (const change of waiting) sendNow(change);
  for (const go of inLine) go();
  return isAnyWaiting;
}

/**
 * Before the user is signed out: resolves when everything has been saved. Answers that come after the
 * log-out are dropped, so nothing may go on waiting for them.
 */
export function sendPendingSaves() {
  const hurried = [...waiting].map(async change => sendNow(change));
  const all = Promise.allSettled([...hurried, ...underWay.values()]);
  underWay.clear();
  return all;
}
