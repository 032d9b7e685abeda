import type { HostInstance } from 'react-native';

/** For `ref`: a view that floats over a list leaves the wheel, and a finger that moves, to the list. */
export type ScrollsBehind = (view: HostInstance | null) => void;
