/** Remembers the focused element. The returned function focuses it again. */
export type KeepFocus = () => () => void;
