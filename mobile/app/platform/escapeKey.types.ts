/** Lets Escape close what is open, the newest first; answers how to stop listening. */
export type OnEscape = (close: () => void) => () => void;
