import { useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { ignorePressesFor } from '../platform/controls/strayPresses';

const MOVES_MS = 250;

export const between = (value: Animated.Value, closed: number, open: number) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [closed, open], extrapolate: 'clamp' });

/**
 * Moves the options sheet and the screen behind it together: the value is 0 without a sheet and 1
 * with one.
 */
export function useSheetMovement(atStart: 0 | 1 = 0) {
  const [modalAnimatedValue] = useState(() => new Animated.Value(atStart));
  const [backgroundAnimatedValue] = useState(() => new Animated.Value(atStart));

  const isIn = useRef(atStart === 1);

  const moveTo = (toValue: 0 | 1, easing: (part: number) => number, whenDone?: () => void) => {
    const movement = { toValue, easing, duration: MOVES_MS, useNativeDriver: true };
    Animated.parallel([
      Animated.timing(modalAnimatedValue, movement),
      Animated.timing(backgroundAnimatedValue, movement),
    ]).start(whenDone);
  };

  const zoomOutBackground = () => {
    // One sheet often replaces another, which is in its place already.
    if (isIn.current) return;
    isIn.current = true;
    ignorePressesFor(MOVES_MS);
    moveTo(1, Easing.out(Easing.cubic));
  };
  const zoomInBackground = (whenDone: () => void) => {
    isIn.current = false;
    moveTo(0, Easing.inOut(Easing.ease), whenDone);
  };

  return { modalAnimatedValue, backgroundAnimatedValue, zoomOutBackground, zoomInBackground };
}
