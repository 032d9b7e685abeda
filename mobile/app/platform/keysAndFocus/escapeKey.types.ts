/**
 * Calls `close` when the Escape key is pressed; if there are several, only the latest. The returned
 * function removes it.
 */
export type OnEscape = (close: () => void) => () => void;
