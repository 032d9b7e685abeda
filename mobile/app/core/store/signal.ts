import { useSyncExternalStore } from 'react';

/** A value outside the store, for what only concerns the screen at this moment. */
export function createSignal<Value>(initial: Value) {
  let value = initial;
  const followers = new Set<() => void>();
  return {
    get: () => value,
    set(next: Value) {
      value = next;
      for (const notify of followers) notify();
    },
    /** Calls `notify` after each change. The returned function stops that. */
    follow(notify: () => void) {
      followers.add(notify);
      return () => {
        followers.delete(notify);
      };
    },
  };
}

export const useSignal = <Value>({ get, follow }: ReturnType<typeof createSignal<Value>>) =>
  useSyncExternalStore(follow, get);
