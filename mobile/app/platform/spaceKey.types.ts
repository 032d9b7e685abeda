/** Calls back for the space key, whatever has the focus. Returns the function that stops it. */
export type OnSpaceKey = (press: () => void) => () => void;
