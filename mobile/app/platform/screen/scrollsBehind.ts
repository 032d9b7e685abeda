import type { ScrollsBehind } from './scrollsBehind.types';

/** Phones have no wheel. */
export const scrollsBehind: ScrollsBehind = () => {};
