import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type RefreshControlProps = {
  onRefresh: () => unknown;
  /** Set while the list is read again for another reason than the pull. */
  refreshing?: boolean;
  /** Given by the list that the control belongs to. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Reads a list again when it is pulled down at its top: the `refreshControl` of every list. */
export type RefreshControlType = ComponentType<RefreshControlProps>;
