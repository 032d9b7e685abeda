/** A touch that drags something never presses it: there is nothing to ignore. */
export const ignoreClickAfterDrag = () => {};
