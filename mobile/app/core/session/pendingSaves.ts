type Save = () => Promise<unknown>;

const delayed = new Set<Save>();
const dueBeforeLogOut = new Set<Save>();

/** Before the user is signed out, `save` finishes what is under way. Answers how to take it back. */
export function saveBeforeLogOut(save: Save) {
  dueBeforeLogOut.add(save);
  return () => {
    dueBeforeLogOut.delete(save);
  };
}

const sendAll = (saves: Iterable<Save>) => Promise.allSettled([...saves].map(async save => save()));

export const sendPendingSaves = () => sendAll([...delayed, ...dueBeforeLogOut]);

/** Sends at once what still waits for its delay to pass; answers whether there was anything. */
export function sendDelayedSaves() {
  const isAnyWaiting = delayed.size > 0;
  sendAll(delayed);
  return isAnyWaiting;
}

/**
 * Runs `save` after a while, or when the user leaves before. Answers how to call it off, which
 * tells whether that was still possible.
 */
export function saveLater(save: Save, delayMs: number) {
  const callOff = () => {
    clearTimeout(timer);
    return delayed.delete(run);
  };
  const run = () => {
    callOff();
    return save();
  };
  const timer = setTimeout(run, delayMs);
  delayed.add(run);
  return callOff;
}
