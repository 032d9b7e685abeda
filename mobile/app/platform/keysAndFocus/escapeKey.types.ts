/**
 * Calls the listener when the Escape key is pressed. The latest listener is called first; if it
 * returns true, the press has been handled. The returned function removes the listener.
 */
export type OnEscape = (listener: () => boolean) => () => void;
