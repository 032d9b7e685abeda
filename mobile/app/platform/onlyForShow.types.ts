import type { HostInstance } from 'react-native';

/** For `ref`: nothing in the view can be reached, by keyboard neither. */
export type OnlyForShow = (view: HostInstance | null, isOnlyForShow?: boolean) => void;
