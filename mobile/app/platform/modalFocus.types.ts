import type { HostInstance } from 'react-native';

/**
 * Keeps keyboard and screen reader inside a view that lies over everything before it. Returns the
 * function that gives the focus back.
 */
export type HoldFocus = (view: HostInstance) => () => void;
