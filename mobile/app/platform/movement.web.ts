import { Image, StyleSheet, View } from 'react-native';
import type { CreateMovement, CreateTransition } from './movement.types';

// The browser moves elements by itself: the phone's animation library stays out of the first load.
export const Moving = { View, Image };

export const createMovement: CreateMovement = ({
  frames,
  durationMs,
  delayMs = 0,
  timing = 'linear',
  repeats,
}) =>
  StyleSheet.create({
    movement: {
      animationKeyframes: frames,
      animationDuration: `${durationMs}ms`,
      animationDelay: `${delayMs}ms`,
      animationDirection: repeats === 'backAndForth' ? 'alternate' : 'normal',
      animationIterationCount: repeats ? 'infinite' : 1,
      animationTimingFunction:
        typeof timing === 'string' ? timing : `cubic-bezier(${timing.join(',')})`,
    } as object,
  }).movement;

const toCssName = (property: string) =>
  property.replace(/[A-Z]/g, letter => `-${letter.toLowerCase()}`);

export const createTransition: CreateTransition = (properties, durationMs) =>
  StyleSheet.create({
    transition: {
      transitionProperty: properties.map(toCssName).join(', '),
      transitionDuration: `${durationMs}ms`,
    } as object,
  }).transition;
