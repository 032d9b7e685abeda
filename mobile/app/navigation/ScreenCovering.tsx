import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { becameCovered, contentChanged } from '../platform/controls/strayPresses';
import { enterScreen } from '../platform/keysAndFocus/enterScreen';
import { keepFocus } from '../platform/keysAndFocus/keepFocus';

/**
 * Ignores the second half of a double tap on a screen that has just opened, become visible again or
 * been covered. When it becomes visible again, the keyboard focus returns to where it was; a new
 * screen takes it.
 */
export function ScreenCovering() {
  const isShown = useIsFocused();
  const navigation = useNavigation();
  const marker = useRef<HostInstance>(null);
  const returnFocus = useRef<() => void>(undefined);
  useLayoutEffect(() => {
    const screen = marker.current?.parentElement;
    if (!screen) return undefined;
    if (!isShown) {
      becameCovered(screen);
      return undefined;
    }
    contentChanged(screen);
    if (returnFocus.current) returnFocus.current();
    else enterScreen(screen, (navigation.getState()?.index ?? 0) > 0);
    return () => {
      returnFocus.current = keepFocus();
    };
  }, [isShown, navigation]);
  return <View ref={marker} style={styles.marker} />;
}

const styles = StyleSheet.create({ marker: { position: 'absolute' } });
