import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { forgetLastTap, LONGEST_DOUBLE_TAP_MS, wasJustTapped } from './lastTap';

/**
 * Covers a modal that has just opened for as long as a double tap lasts, because the second tap was
 * meant for the screen before. A modal that opens without a tap can be pressed at once.
 */
export function SecondTapCatcher() {
  const [isNew, setNew] = useState(wasJustTapped);
  useEffect(() => {
    const timer = setTimeout(() => {
      setNew(false);
      forgetLastTap();
    }, LONGEST_DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, []);
  return isNew && <View style={styles.cover} testID="second-tap" />;
}

const styles = StyleSheet.create({
  // In browsers, a double click would select the text behind this.
  cover: { ...StyleSheet.absoluteFill, userSelect: 'none' },
});
