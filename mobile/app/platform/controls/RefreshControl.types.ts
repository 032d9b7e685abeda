import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type RefreshControlProps = {
  onRefresh: () => unknown;
  /** True while the list refreshes for another reason than the user's pull. */
  refreshing?: boolean;
  /** Passed by the list that contains the control. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/**
 * Refreshes a list that the user pulls down at its top. Every list uses it as its `refreshControl`.
 */
export type RefreshControlType = ComponentType<RefreshControlProps>;
