import type { ViewStyle } from 'react-native';
import type { Metrics } from 'react-native-safe-area-context';

type Size = { width: number; height: number };

type LayoutSize = Size & {
  /** The window's width, even if the layout uses only a part of it. */
  fullWidth: number;
};

export type Screen = {
  /** The window's size at the start, from which all sizes are scaled. */
  scalingWindow: Size;
  /** Returns the space that the application has at present. */
  measureLayout: () => LayoutSize;
  /** Calls the listener when the window's size changes. The returned function removes it. */
  onWindowChange: (listener: () => void) => () => void;
  /** Centres the application in a window that is wider than its layout. */
  frame: ViewStyle;
  /** Cuts off screens that slide in from the side of that frame. */
  clip: ViewStyle;
  /** For views that cover the whole window, including the space beside the frame. */
  wholeWindow: ViewStyle;
  /** The sizes for the first rendering, before the exact ones have been measured. */
  startMetrics: Metrics | null;
  /** The height of the system's gesture area at the bottom of the screen. */
  bottomInset: number;
};
