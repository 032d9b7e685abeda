import type { HostInstance } from 'react-native';

/**
 * Keeps keyboard and screen reader inside a view that lies over everything drawn before it;
 * answers how to give the focus back.
 */
export type HoldFocus = (view: HostInstance) => () => void;
