import type { MakeInert } from './makeInert.types';

/** On phones, hidden views can't be focused anyway. */
export const makeInert: MakeInert = () => {};
