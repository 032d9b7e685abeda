import type { TextInputProps } from 'react-native';

/** Props for a text area that opens with a text. They place the cursor at its end. */
export type CaretAtEnd = Pick<TextInputProps, 'onFocus'>;
