import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LONGEST_DOUBLE_TAP_MS, wasJustTapped } from './lastTap';

/**
 * Lies over what has just opened for as long as a double tap lasts: its second half was meant for
 * what was there before. What opens without a tap can be pressed at once.
 */
export function SecondTapCatcher() {
  const [isNew, setNew] = useState(wasJustTapped);
  useEffect(() => {
    const timer = setTimeout(() => setNew(false), LONGEST_DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return isNew && <View style={StyleSheet.absoluteFill} testID="second-tap" />;
}
