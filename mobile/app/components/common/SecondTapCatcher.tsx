import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const LONGEST_DOUBLE_TAP_MS = 200;

/**
 * Lies over what has just opened for as long as a double tap lasts: its second half was meant for
 * what was there before.
 */
export function SecondTapCatcher() {
  const [isNew, setNew] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setNew(false), LONGEST_DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return isNew && <View style={StyleSheet.absoluteFill} testID="second-tap" />;
}
