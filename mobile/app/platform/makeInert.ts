import type { MakeInert } from './makeInert.types';

/** The phone leaves out what is hidden from its screen reader. */
export const makeInert: MakeInert = () => {};
