import type { HostInstance } from 'react-native';

/** For `ref`: no element in the view can be pressed or focused. */
export type MakeInert = (view: HostInstance | null, isInert?: boolean) => void;
