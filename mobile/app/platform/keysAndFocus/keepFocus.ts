import type { KeepFocus } from './keepFocus.types';

/** Screen readers on phones restore their position by themselves. */
export const keepFocus: KeepFocus = () => () => {};
