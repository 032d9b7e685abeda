import type { GestureResponderEvent, HostInstance, ViewStyle } from 'react-native';

export type Pulls = {
  /** For a view that can be pulled down. */
  pulledView: ViewStyle;
  /**
   * Returns whether a finger that moves down over the view's content may pull the whole view. It
   * started `distance` below the view's upper edge.
   */
  canPullContent: (event: GestureResponderEvent, view: HostInstance, distance: number) => boolean;
};
