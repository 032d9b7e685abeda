type Save = () => Promise<unknown>;

const saves = new Set<Save>();

/**
 * For changes that are saved with a delay: before the user is signed out, `save` sends at once what
 * still waits. Answers how to take it back.
 */
export function saveBeforeLogOut(save: Save) {
  saves.add(save);
  return () => {
    saves.delete(save);
  };
}

export const sendPendingSaves = () => Promise.allSettled([...saves].map(async save => save()));

/**
 * Runs `save` after a while, or when the user signs out before. Answers how to call it off, which
 * tells whether that was still possible.
 */
export function saveLater(save: Save, delayMs: number) {
  let isWaiting = true;
  const callOff = () => {
    const wasWaiting = isWaiting;
    isWaiting = false;
    clearTimeout(timer);
    forget();
    return wasWaiting;
  };
  const run = () => {
    callOff();
    return save();
  };
  const timer = setTimeout(run, delayMs);
  const forget = saveBeforeLogOut(run);
  return callOff;
}
