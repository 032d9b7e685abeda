import type { ViewStyle } from 'react-native';
import type { Metrics } from 'react-native-safe-area-context';

export type Size = { width: number; height: number };

type LayoutSize = Size & {
  /** The window's own width, also where the layout doesn't take all of it. */
  fullWidth: number;
};

export type Screen = {
  /** The window at start, which sizes are scaled from. */
  scalingWindow: Size;
  /** The room that the application has now. */
  measureLayout: () => LayoutSize;
  /** Calls back at every change of the window's size. Returns the function that stops it. */
  onWindowChange: (listener: () => void) => () => void;
  /** How the application lies in a window that is wider than its layout. */
  frame: ViewStyle;
  /** Keeps screens that come from the side inside that frame. */
  clip: ViewStyle;
  /** For what covers the whole window, also beside the frame that it lies in. */
  wholeWindow: ViewStyle;
  /** What is drawn with from the first moment; the exact measures follow. */
  startMetrics: Metrics | null;
  /** Height of the system's gesture area that lies over the application at start. */
  bottomInset: number;
};
