import { createSignal } from '../store/signal';

const count = createSignal(0);

/** Call this while a button lies at the bottom of the open screen, above which toasts appear. Returns its end. */
export function showLowerButton() {
  count.set(count.get() + 1);
  return () => count.set(count.get() - 1);
}

export const hasLowerButton = () => count.get() > 0;

export const followLowerButtons = count.follow;
