/**
 * Runs the first call at once. Of the calls during the interval, only the last one runs, at its
 * end.
 */
export function throttle<Arguments extends unknown[]>(
  run: (...args: Arguments) => void,
  intervalMs: number,
) {
  let isResting = false;
  let latest: Arguments | undefined;

  const runAndRest = (args: Arguments) => {
    run(...args);
    isResting = true;
    setTimeout(() => {
      isResting = false;
      const waiting = latest;
      latest = undefined;
      if (waiting) runAndRest(waiting);
    }, intervalMs);
  };

  return (...args: Arguments) => {
    if (isResting) latest = args;
    else runAndRest(args);
  };
}
