import { saveBeforeLogOut, saveLater } from './pendingSaves';

const underWay = new Map<string, Promise<unknown>>();
const waiting = new Map<string, { sendNow: () => void; giveWay: () => void }>();

/**
 * Sends a change once all earlier ones of the same things have been answered, so that the last one
 * made is the last one stored. An earlier one that still waits goes first.
 */
export function saveInOrder<Answer>(things: readonly string[], save: () => Promise<Answer>) {
  for (const thing of things) waiting.get(thing)?.sendNow();
  const earlier = things.flatMap(thing => underWay.get(thing) ?? []);
  const sent = earlier.length > 0 ? Promise.allSettled(earlier).then(save) : save();

  const finish = () => {
    forget();
    for (const thing of things) if (underWay.get(thing) === sent) underWay.delete(thing);
  };
  // An answer that comes after the log-out is dropped: nobody may go on waiting for it.
  const forget = saveBeforeLogOut(() => {
    finish();
    return sent;
  });
  for (const thing of things) underWay.set(thing, sent);
  sent.then(finish, finish);
  return sent;
}

/** Answers how to call it off, which tells whether that was still possible. */
function sendLater(
  things: readonly string[],
  send: () => Promise<unknown>,
  delayMs: number,
  onReplaced?: () => void,
) {
  const stopWaiting = () => {
    for (const thing of things) waiting.delete(thing);
  };
  const callOffSave = saveLater(() => {
    stopWaiting();
    return send();
  }, delayMs);
  const callOff = () => {
    const wasWaiting = callOffSave();
    if (wasWaiting) stopWaiting();
    return wasWaiting;
  };
  const sendNow = () => {
    if (callOff()) send();
  };
  const beReplaced = () => {
    if (callOff()) onReplaced?.();
  };
  const change = { sendNow, giveWay: onReplaced ? beReplaced : sendNow };
  for (const thing of things) waiting.set(thing, change);
  return callOff;
}

/** For quick presses: only the last one of a burst is sent, the others answer nothing. */
export const saveAfterPause = <Answer>(
  things: readonly string[],
  save: () => Promise<Answer>,
  pauseMs: number,
) =>
  new Promise<Answer | undefined>(resolve => {
    for (const thing of things) waiting.get(thing)?.giveWay();
    const send = () => {
      const sent = saveInOrder(things, save);
      resolve(sent);
      return sent;
    };
    sendLater(things, send, pauseMs, () => resolve(undefined));
  });

/**
 * For what can be undone for a while: `save` runs when that is over, or when the things are changed
 * again. Answers how to call it off, which tells whether that was still possible.
 */
export function saveUnlessUndone(
  things: readonly string[],
  save: () => Promise<unknown>,
  undoWindowMs: number,
) {
  for (const thing of things) waiting.get(thing)?.sendNow();
  return sendLater(things, save, undoWindowMs);
}
