import { useIsFocused } from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';
import { keepFocus } from '../platform/keysAndFocus/keepFocus';

/** Returns the keyboard focus to where it was when a covered screen becomes visible again. */
export function ScreenFocus() {
  const isShown = useIsFocused();
  const giveBack = useRef<() => void>(undefined);
  useLayoutEffect(() => {
    if (!isShown) return undefined;
    giveBack.current?.();
    return () => {
      giveBack.current = keepFocus();
    };
  }, [isShown]);
  return null;
}
