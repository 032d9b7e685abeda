/** Hears the space key, whatever has the focus; answers how to stop listening. */
export type OnSpaceKey = (press: () => void) => () => void;
