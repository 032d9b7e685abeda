import { Image, StyleSheet, View } from 'react-native';
import type { CreateMovement, CreateTransition } from './movement.types';

// Browsers animate with CSS, so the phone's animation library isn't loaded at the start.
export const Moving = { View, Image };

type Frame = { transform?: unknown };

const lengthOrPlain = (name: string, value: unknown) =>
  typeof value === 'number' && /^(translate|perspective)/.test(name) ? `${value}px` : value;

/**
 * React Native Web converts a list of transforms in a style, but not in the frames of an animation.
 */
const withWrittenTransform = (frame: Frame) =>
  Array.isArray(frame.transform)
    ? {
        ...frame,
        transform: frame.transform
          .flatMap(part => Object.entries(part))
          .map(([name, value]) => `${name}(${lengthOrPlain(name, value)})`)
          .join(' '),
      }
    : frame;

export const createMovement: CreateMovement = ({
  frames,
  durationMs,
  delayMs = 0,
  timing = 'linear',
  repeats,
}) =>
  StyleSheet.create({
    movement: {
      animationKeyframes: Object.fromEntries(
        Object.entries(frames).map(([part, frame]) => [part, withWrittenTransform(frame)]),
      ),
      animationDuration: `${durationMs}ms`,
      animationDelay: `${delayMs}ms`,
      animationDirection: repeats === 'backAndForth' ? 'alternate' : 'normal',
      animationIterationCount: repeats ? 'infinite' : 1,
      animationTimingFunction:
        typeof timing === 'string' ? timing : `cubic-bezier(${timing.join(',')})`,
      // The element keeps its layer after the animation. Otherwise, Chromium paints a
      // half-transparent one twice in places, which look darker.
      willChange: Object.keys(frames.from).join(', '),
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
