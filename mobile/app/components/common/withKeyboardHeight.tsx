import { type ComponentType, useEffect, useState } from 'react';
import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import { keyboard } from '../../platform/keyboard';

export type WithKeyboardHeight = {
  keyboardHeight: number;
  keyboardHeightWithSafeArea: number;
  insets: EdgeInsets;
};

type OwnProps = {
  /** Also report the keyboard on Android, where the system usually moves the content itself. */
  androidEnabled?: boolean;
  keyboardHeight?: number;
  keyboardHeightWithSafeArea?: number;
};

export function useKeyboardHeight(isFollowed = true) {
  const [height, setHeight] = useState(0);
  useEffect(() => (isFollowed ? keyboard.onHeightChange(setHeight) : undefined), [isFollowed]);
  return height;
}

export const withKeyboardHeight = <Props extends Partial<WithKeyboardHeight>>(
  Wrapped: ComponentType<Props>,
) =>
  function KeyboardHeight(props: Omit<Props, keyof WithKeyboardHeight> & OwnProps) {
    const insets = useSafeAreaInsets();
    const keyboardHeight = useKeyboardHeight(keyboard.coversWindow || props.androidEnabled);
    const measured = {
      insets,
      keyboardHeight,
      keyboardHeightWithSafeArea: Math.max(keyboardHeight - insets.bottom, 0),
    };
    return <Wrapped {...measured} {...(props as Props)} />;
  };
