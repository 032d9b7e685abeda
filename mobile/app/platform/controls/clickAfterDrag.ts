/** On phones, a drag never presses anything, so there is nothing to ignore. */
export const ignoreClickAfterDrag = () => {};
