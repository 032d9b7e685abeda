import { useIsFocused } from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';
import { keepFocus } from '../platform/keepFocus';

/** Who works with the keyboard goes on where they were when a covered screen comes to light again. */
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
