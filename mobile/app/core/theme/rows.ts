import type { ViewStyle } from 'react-native';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import { LINE_GRAY } from './colors';

/** The layout of a row in a list: its parts stand side by side, above a thin line. */
export const LINED_ROW = {
  alignItems: 'center',
  borderBottomColor: LINE_GRAY,
  borderBottomWidth: 1,
  flexDirection: 'row',
} as const satisfies ViewStyle;

/**
 * Keeps what belongs together near each other in a wide window, such as names and amounts. In a
 * list, it is for the content, so that the empty sides scroll, too.
 */
export const COLUMN = {
  alignSelf: 'center',
  maxWidth: MAX_MOBILE_WIDTH,
  width: '100%',
} as const satisfies ViewStyle;
