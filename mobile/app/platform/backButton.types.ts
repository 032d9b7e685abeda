/**
 * Calls the listener on a press of the system's back button, until the returned function is called. The
 * newest listener is called first; one that returns `true` has handled the press.
 */
export type OnBackButton = (listener: () => boolean) => () => void;
