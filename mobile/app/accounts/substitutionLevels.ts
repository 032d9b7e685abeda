/** Of a household that has not chosen one. */
export const DEFAULT_SUBSTITUTION_LEVEL = 3;
