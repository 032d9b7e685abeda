import { createSignal } from '../store/signal';

/** The height that the "+" or main button at the bottom of a screen takes. */
export const LOWER_BUTTON = 84;

const heights = createSignal<readonly number[]>([]);

/**
 * Call this while a button lies at the bottom of the open screen, above which toasts
 * appear. Returns its end.
 */
export function showLowerButton(height = LOWER_BUTTON) {
  heights.set([...heights.get(), height]);
  return () => heights.set(heights.get().toSpliced(heights.get().indexOf(height), 1));
}

export const heightOfLowerButtons = () => Math.max(0, ...heights.get());

export const followLowerButtons = heights.follow;
