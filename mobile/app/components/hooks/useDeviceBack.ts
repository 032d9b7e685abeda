import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { onBackButton } from '../../platform/keysAndFocus/backButton';

/**
 * While `isNeeded`, the device's back button calls `goBack`, as the button in the screen's header
 * does. By itself, it would close the screen.
 */
export function useDeviceBack(goBack: () => unknown, isNeeded: boolean) {
  const screen = useContext(NavigationContext);

  const onBack = useEffectEvent(() => {
    const isMeant = isNeeded && screen?.isFocused() !== false;
    if (isMeant) goBack();
    return isMeant;
  });
  useEffect(() => onBackButton(onBack), []);

  // An iPhone has no such button, but its swipe would close the screen, too.
  useEffect(() => {
    if (isNeeded) screen?.setOptions({ gestureEnabled: false });
  }, [isNeeded, screen]);
}
