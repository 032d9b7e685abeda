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
 * Keeps a list narrow in a wide window, because buttons and amounts belong near the names. For the
 * list's content, so that the empty sides scroll, too.
 */
export const COLUMN = {
  alignSelf: 'center',
  maxWidth: MAX_MOBILE_WIDTH,
  width: '100%',
} as const satisfies ViewStyle;
