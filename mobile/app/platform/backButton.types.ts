/**
 * Hears the system's back button until the answered function is called. The listener that came
 * last is asked first, and asking stops at the first that answers `true`.
 */
export type OnBackButton = (listener: () => boolean) => () => void;
