/**
 * Returns a queue. Each step starts after the previous one has ended or failed, so that a slow
 * write can't overwrite a later one.
 */
export function writeQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return (step: () => Promise<void>) => {
    const done = last.then(step);
    last = done.catch(() => {});
    return done;
  };
}
