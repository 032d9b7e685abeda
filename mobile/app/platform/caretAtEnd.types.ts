import type { TextInputProps } from 'react-native';

/** For a field of several lines that opens with a text: one writes on where it ends. */
export type CaretAtEnd = Pick<TextInputProps, 'onFocus'>;
