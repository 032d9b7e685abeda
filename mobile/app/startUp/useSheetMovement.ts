import { useState } from 'react';
import { Animated } from 'react-native';

const SHEET_SPRING = {
  stiffness: 1500,
  damping: 3000,
  mass: 3,
  overshootClamping: true,
  restDisplacementThreshold: 0.01,
  restSpeedThreshold: 0.01,
};
const SHEET_LEAVES_MS = 250;

export const between = (value: Animated.Value, closed: number, open: number) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [closed, open], extrapolate: 'clamp' });

/**
 * Moves the options sheet and the screen behind it together: the value is 0 without a sheet and 1
 * with one.
 */
export function useSheetMovement(atStart: 0 | 1 = 0) {
  const [modalAnimatedValue] = useState(() => new Animated.Value(atStart));
  const [backgroundAnimatedValue] = useState(() => new Animated.Value(atStart));

  const zoomOutBackground = (whenDone?: () => void) =>
    Animated.parallel([
      Animated.spring(modalAnimatedValue, { toValue: 1, useNativeDriver: true, ...SHEET_SPRING }),
      Animated.timing(backgroundAnimatedValue, { toValue: 1, useNativeDriver: true }),
    ]).start(whenDone);

  const leave = { toValue: 0, duration: SHEET_LEAVES_MS, useNativeDriver: true };
  const zoomInBackground = (whenDone?: () => void) =>
    Animated.parallel([
      Animated.timing(modalAnimatedValue, leave),
      Animated.timing(backgroundAnimatedValue, leave),
    ]).start(whenDone);

  return { modalAnimatedValue, backgroundAnimatedValue, zoomOutBackground, zoomInBackground };
}
