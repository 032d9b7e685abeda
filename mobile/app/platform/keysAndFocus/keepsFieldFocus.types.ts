import type { ViewProps } from 'react-native';

/** Props for a view near a text field. Pressing it doesn't take the focus from the field. */
export type KeepsFieldFocus = ViewProps;
