import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { showLowerButton } from '../../core/toast/lowerButtons';

/** Stands beside the "+" or the main button at the bottom of a screen with tabs, so that no toast covers it. */
export function KeepToastsAbove() {
  const isFocused = useIsFocused();
  useEffect(() => (isFocused ? showLowerButton() : undefined), [isFocused]);
  return null;
}
