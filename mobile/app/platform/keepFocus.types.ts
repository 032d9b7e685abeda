/** Remembers what the keyboard is on. The returned function puts it there again. */
export type KeepFocus = () => () => void;
