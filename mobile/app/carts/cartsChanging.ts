import { useSyncExternalStore } from 'react';

/** How many changes of each cart haven't been saved and read again yet. */
const changes = new Map<string, number>();
const listeners = new Set<() => void>();

function count(cartId: string, step: 1 | -1) {
  changes.set(cartId, (changes.get(cartId) ?? 0) + step);
  for (const tell of listeners) tell();
}

/** The returned function says that the change is over, saved or not. */
export function beginCartChange(cartId: string) {
  count(cartId, 1);
  return () => count(cartId, -1);
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** While it is true, the cart's total isn't the one that the lines on screen add up to. */
export const useIsCartChanging = (cartId: string) =>
  useSyncExternalStore(subscribe, () => !!changes.get(cartId));
