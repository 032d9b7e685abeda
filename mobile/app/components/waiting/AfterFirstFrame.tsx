import { type ReactNode, useDeferredValue } from 'react';

/**
 * Renders its children after the frame in which it appears, so that a screen opens without waiting
 * for what is hidden at first.
 */
export const AfterFirstFrame = ({ children }: { children: ReactNode }) =>
  useDeferredValue(true, false) && children;
