import { useSyncExternalStore } from 'react';

let isOnScreen = false;
const followers = new Set<() => void>();

export function setToastOnScreen(isShown: boolean) {
  isOnScreen = isShown;
  for (const follow of followers) follow();
}

function follow(listener: () => void) {
  followers.add(listener);
  return () => {
    followers.delete(listener);
  };
}

/** Tells whether there is a toast, for what would lie below it. */
export const useToastOnScreen = () => useSyncExternalStore(follow, () => isOnScreen);
