import { appState, isAppInBg } from '../services/appState';

/** Presses wait for no more than a frame, and movements stay smooth. */
const LONGEST_TURN_MS = 16;

/**
 * Resolves after what else there is to do, or at once if the user leaves: Android stops the timers
 * then.
 */
const nextTurn = () =>
  new Promise<void>(resolve => {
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
    if (isAppInBg() || performance.now() - began < longestTurnMs) continue;
    await nextTurn();
    began = performance.now();
  }
}
