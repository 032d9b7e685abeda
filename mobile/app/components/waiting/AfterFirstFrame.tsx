import { type ReactNode, useDeferredValue, useState } from 'react';
import { splashScreen } from '../../platform/startUp/splashScreen';

/** Returns whether the component has appeared. What depends on it doesn't delay its first frame. */
export const useHasAppeared = () => useDeferredValue(true, false);

/**
 * Renders its children after the frame in which it appears, so that a screen opens without waiting
 * for what is hidden at first.
 */
export const AfterFirstFrame = ({ children }: { children: ReactNode }) =>
  useHasAppeared() && children;

/**
 * Returns whether the surroundings have been rendered. While the splash screen covers everything,
 * they come first, in a step of their own. Later, this is true at once.
 */
export function useIsDueAtStart() {
  const [isStarting] = useState(splashScreen.isShown);
  return useDeferredValue(true, isStarting ? false : undefined);
}

/** Renders its children in short steps at the start, so that a weak phone answers meanwhile. */
export const InStepsAtStart = ({ children }: { children: ReactNode }) =>
  useIsDueAtStart() && children;
