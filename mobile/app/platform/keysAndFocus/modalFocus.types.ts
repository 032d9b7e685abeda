import type { HostInstance } from 'react-native';

/**
 * Keeps keyboard focus and screen reader inside a modal view. The returned function restores the
 * former focus.
 */
export type HoldFocus = (view: HostInstance) => () => void;
