import type { TextInputInstance } from 'react-native';

/** Lets the user paste several lines into a field that has only one. */
export type KeepPastedLines = (field: TextInputInstance) => void;
