/**
 * Calls the listener when the system's back button is pressed. The latest listener is called first;
 * if it returns true, the press has been handled. The returned function removes the listener.
 */
export type OnBackButton = (listener: () => boolean) => () => void;
