import type { ScrollsBehind } from './scrollsBehind.types';

/** The phone hands a touch only to what was touched. */
export const scrollsBehind: ScrollsBehind = () => {};
