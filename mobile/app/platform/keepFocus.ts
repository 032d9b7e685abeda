import type { KeepFocus } from './keepFocus.types';

/** The phone's screen reader finds its place by itself. */
export const keepFocus: KeepFocus = () => () => {};
