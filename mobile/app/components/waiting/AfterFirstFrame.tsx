import { type ReactNode, useDeferredValue } from 'react';

/** Returns whether the component has appeared. What depends on it doesn't delay its first frame. */
export const useHasAppeared = () => useDeferredValue(true, false);

/**
 * Renders its children after the frame in which it appears, so that a screen opens without waiting
 * for what is hidden at first.
 */
export const AfterFirstFrame = ({ children }: { children: ReactNode }) =>
  useHasAppeared() && children;
