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
 * While the splash screen covers everything, renders its children in short steps after their
 * surroundings, so that a weak phone answers meanwhile. Later, they appear at once.
 */
export function InStepsAtStart({ children }: { children: ReactNode }) {
  const [isStarting] = useState(splashScreen.isShown);
  const isDue = useDeferredValue(true, isStarting ? false : undefined);
  return isDue && children;
}
