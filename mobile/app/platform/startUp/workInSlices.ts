import { appState, isAppInBg } from '../services/appState';

/** Half a frame, so that presses and painting have the other half. */
const LONGEST_TURN_MS = 8;

/**
 * Resolves after what else there is to do, such as answering a press. In the background it resolves
 * at once, because Android stops the timers there.
 */
export const nextTurn = () =>
  new Promise<void>(resolve => {
    if (isAppInBg()) return resolve();
    const go = () => {
      clearTimeout(timer);
      stopWatching();
      resolve();
    };
    const timer = setTimeout(go, 0);
    const stopWatching = appState.onChange(go);
  });

/**
 * Does long work step by step. In between, the screen is painted and presses are answered. In the
 * background, the rest is done at once.
 */
export async function workInSlices(
  steps: Iterable<() => unknown>,
  longestTurnMs = LONGEST_TURN_MS,
) {
  let began = performance.now();
  for (const step of steps) {
    step();
    if (performance.now() - began < longestTurnMs) continue;
    await nextTurn();
    began = performance.now();
  }
}
