import type { HostInstance } from 'react-native';

/** Lets a view that shows another screen now slide in from a side. */
export type SlideIn = (view: HostInstance | null, from: 'left' | 'right') => void;
