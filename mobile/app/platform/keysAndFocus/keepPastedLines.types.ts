import type { TextInputInstance, TextInputProps } from 'react-native';

/** Lets the user paste several lines into a field that has only one, which shows `joinLines`. */
export type KeepPastedLines = (field: TextInputInstance) => void;

/** Props for a field into which several lines are pasted. */
export type LinesField = Pick<TextInputProps, 'multiline' | 'submitBehavior'>;
