/**
 * Calls the listener when the space key is pressed, whatever has the focus. The returned function
 * removes it.
 */
export type OnSpaceKey = (press: () => void) => () => void;
