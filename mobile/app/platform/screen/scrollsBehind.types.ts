import type { HostInstance } from 'react-native';

/** For `ref`: turning the mouse's wheel over a floating view scrolls the list behind it. */
export type ScrollsBehind = (view: HostInstance | null) => void;
