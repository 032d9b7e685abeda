/**
 * Makes a queue: each step begins when the one before has ended, also after a failure, so that a
 * late write can't undo a later one.
 */
export function inTurn() {
  let last: Promise<unknown> = Promise.resolve();
  return (step: () => Promise<void>) => {
    const done = last.then(step);
    last = done.catch(() => {});
    return done;
  };
}
