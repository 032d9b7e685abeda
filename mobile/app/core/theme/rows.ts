import type { ViewStyle } from 'react-native';
import { LINE_GRAY } from './colors';

/** The layout of a row in a list: its parts stand side by side, above a thin line. */
export const LINED_ROW = {
  alignItems: 'center',
  borderBottomColor: LINE_GRAY,
  borderBottomWidth: 1,
  flexDirection: 'row',
} as const satisfies ViewStyle;
