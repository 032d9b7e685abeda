import type { GestureResponderEvent, ViewStyle } from 'react-native';

export type Pulls = {
  /** For a view that can be pulled down. */
  pulledView: ViewStyle;
  /**
   * Returns whether a gesture that moves down belongs to the content of that view, such as a list. In
   * the uppermost part of the view, as high as `handleHeight`, it never does.
   */
  isForContent: (event: GestureResponderEvent, startY: number, handleHeight: number) => boolean;
};
