import {
  type ReactNode,
  type Ref,
  useDeferredValue,
  useEffect,
  useImperativeHandle,
  useState,
} from 'react';
import { splashScreen } from '../../platform/startUp/splashScreen';

/** Returns whether the component has appeared. What depends on it doesn't delay its first frame. */
export const useHasAppeared = () => useDeferredValue(true, false);

/**
 * Renders its children after the frame in which it appears, so that a screen opens without waiting
 * for what is hidden at first.
 */
export const AfterFirstFrame = ({ children }: { children: ReactNode }) =>
  useHasAppeared() && children;

/** Searches in the page and screen readers also find what nobody has scrolled to. */
const UNSEEN_MS = 2500;

export type BelowTheFoldRef = { onScroll: () => void };

type BelowTheFoldProps = {
  children: ReactNode;
  /** The screen calls its `onScroll`. */
  ref: Ref<BelowTheFoldRef>;
};

/**
 * Renders its children when the user begins to scroll, or when the screen has been open for a while. So
 * whoever presses something at once doesn't wait for what lies far below.
 */
export function BelowTheFold({ children, ref }: BelowTheFoldProps) {
  const [isDue, setDue] = useState(false);
  const isDrawn = useDeferredValue(isDue);
  useImperativeHandle(ref, () => ({ onScroll: () => setDue(true) }), []);
  useEffect(() => {
    const timer = setTimeout(() => setDue(true), UNSEEN_MS);
    return () => clearTimeout(timer);
  }, []);
  return isDrawn && children;
}

/**
 * While the splash screen covers everything, renders its children in short steps after their
 * surroundings, so that a weak phone answers meanwhile. Later, they appear at once.
 */
export function InStepsAtStart({ children }: { children: ReactNode }) {
  const [isStarting] = useState(splashScreen.isShown);
  const isDue = useDeferredValue(true, isStarting ? false : undefined);
  return isDue && children;
}
