import type { ViewProps } from 'react-native';

/** For a view beside a text field: pressing something in it doesn't end the typing. */
export type KeepsFieldFocus = ViewProps;
