import { Animated } from 'react-native';

/** Interpolates a value between the given points, and beyond them. */
export const through = (value: Animated.Value, ...points: readonly (readonly [number, number])[]) =>
  value.interpolate({
    inputRange: points.map(([input]) => input),
    outputRange: points.map(([, output]) => output),
  });

/** A spring that stops at its end without swinging. */
export const clampedSpring = (value: Animated.Value, toValue: number, stiffness: number) =>
  Animated.spring(value, {
    toValue,
    stiffness,
    damping: 500,
    mass: 3,
    overshootClamping: true,
    restDisplacementThreshold: 0.01,
    restSpeedThreshold: 0.01,
    useNativeDriver: true,
  });

export const swingingSpring = (value: Animated.Value, toValue: number, bounciness: number) =>
  Animated.spring(value, { toValue, speed: 9, bounciness, useNativeDriver: true });

export const slide = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, { toValue, duration, useNativeDriver: true });
