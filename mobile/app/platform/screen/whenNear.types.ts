import type { HostInstance } from 'react-native';

/**
 * Calls `tell` as soon as the view is in sight, or less than half a screen away from it. Returns a
 * function that ends the waiting.
 */
export type WhenNear = (view: HostInstance | null, tell: () => void) => () => void;
