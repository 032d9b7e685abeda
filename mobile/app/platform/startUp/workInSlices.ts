/** Presses wait at most this long, which nobody notices. */
const LONGEST_TURN_MS = 30;

/** Does long work step by step. In between, the screen is painted and presses are answered. */
export async function workInSlices(
  steps: Iterable<() => unknown>,
  longestTurnMs = LONGEST_TURN_MS,
) {
  let began = performance.now();
  for (const step of steps) {
    step();
    if (performance.now() - began < longestTurnMs) continue;
    await new Promise(resolve => setTimeout(resolve, 0));
    began = performance.now();
  }
}
