import type { HostInstance } from 'react-native';

/**
 * Lets screen readers announce a screen that has just opened. `isPushed` is false for the first
 * screen of a tab.
 */
export type EnterScreen = (screen: Pick<HostInstance, 'contains'>, isPushed: boolean) => void;
