/** Lets Escape close what is open, the newest first. Returns the function that stops it. */
export type OnEscape = (close: () => void) => () => void;
