import { useSyncExternalStore } from 'react';

/** For each cart, the number of changes that aren't saved and read again yet. */
const changes = new Map<string, number>();
const listeners = new Set<() => void>();

function count(cartId: string, step: 1 | -1) {
  changes.set(cartId, (changes.get(cartId) ?? 0) + step);
  for (const tell of listeners) tell();
}

/** Returns the function to call when the change has ended, with or without success. */
export function beginCartChange(cartId: string) {
  count(cartId, 1);
  return () => count(cartId, -1);
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** While this is true, the total on screen may not match the cart items. */
export const useIsCartChanging = (cartId: string) =>
  useSyncExternalStore(subscribe, () => !!changes.get(cartId));
