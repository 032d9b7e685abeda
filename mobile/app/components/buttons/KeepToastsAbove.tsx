import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { showLowerButton } from '../../core/toast/lowerButtons';

/**
 * Stands beside the "+" or the main button at the bottom of a screen, so that no toast covers it. A
 * footer with more than one button has a height of its own.
 */
export function KeepToastsAbove({ height }: { height?: number }) {
  const screen = useContext(NavigationContext);
  useEffect(() => {
    let stopShowing: (() => void) | undefined;
    const cover = () => {
      stopShowing?.();
      stopShowing = undefined;
    };
    const open = () => {
      stopShowing ??= showLowerButton(height);
    };
    if (screen?.isFocused()) open();
    const ends = [screen?.addListener('focus', open), screen?.addListener('blur', cover), cover];
    return () => {
      for (const end of ends) end?.();
    };
  }, [screen, height]);
  return null;
}
