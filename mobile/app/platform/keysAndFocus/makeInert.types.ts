import type { HostInstance } from 'react-native';

/** To be used as a `ref`. Prevents that anything in the view can be pressed or focused. */
export type MakeInert = (view: HostInstance | null, isInert?: boolean) => void;
