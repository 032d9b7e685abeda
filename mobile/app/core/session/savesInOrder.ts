import { saveBeforeLogOut, saveLater } from './pendingSaves';

const underWay = new Map<string, Promise<unknown>>();
const callOffWaiting = new Map<string, () => void>();

/**
 * Sends a change once all earlier ones of the same things have been answered, so that the last one
 * made is the last one stored. It replaces a change that still waits for its pause.
 */
export function saveInOrder<Answer>(things: readonly string[], save: () => Promise<Answer>) {
  for (const thing of things) callOffWaiting.get(thing)?.();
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

/** The same for quick presses: only the last one of a burst is sent, the others answer nothing. */
export const saveAfterPause = <Answer>(
  things: readonly string[],
  save: () => Promise<Answer>,
  pauseMs: number,
) =>
  new Promise<Answer | undefined>(resolve => {
    for (const thing of things) callOffWaiting.get(thing)?.();
    const stopWaiting = () => {
      callOff();
      for (const thing of things) callOffWaiting.delete(thing);
    };
    const callOff = saveLater(() => {
      stopWaiting();
      const sent = saveInOrder(things, save);
      resolve(sent);
      return sent;
    }, pauseMs);
    for (const thing of things) {
      callOffWaiting.set(thing, () => {
        stopWaiting();
        resolve(undefined);
      });
    }
  });
