import Animated, { cubicBezier } from 'react-native-reanimated';
import type { CreateMovement, CreateTransition } from './movement.types';

export const Moving = { View: Animated.View, Image: Animated.Image };

export const createMovement: CreateMovement = ({
  frames,
  durationMs,
  delayMs = 0,
  timing = 'linear',
  repeats,
}) =>
  ({
    animationName: frames,
    animationDuration: durationMs,
    animationDelay: delayMs,
    animationDirection: repeats === 'backAndForth' ? 'alternate' : 'normal',
    animationIterationCount: repeats ? 'infinite' : 1,
    animationTimingFunction: typeof timing === 'string' ? timing : cubicBezier(...timing),
  }) as object;

export const createTransition: CreateTransition = (properties, durationMs) =>
  ({ transitionProperty: properties, transitionDuration: durationMs }) as object;
