import type { ImageStyle, ViewStyle } from 'react-native';

type Frame = Pick<ViewStyle, 'opacity' | 'transform'>;

/** An animation that runs without JavaScript for each frame. */
type Movement = {
  /** The style at the start, at the end, and at percentages between them. */
  frames: { from: Frame; to: Frame; [part: `${number}%`]: Frame };
  durationMs: number;
  delayMs?: number;
  /** How the speed changes; by default, it is constant. */
  timing?: 'ease-in-out' | [x1: number, y1: number, x2: number, y2: number];
  /** Repeats the animation endlessly, either from the start or back and forth. */
  repeats?: 'fromStart' | 'backAndForth';
};

/** Returns a style that animates a `Moving.View` or `Moving.Image`. */
export type CreateMovement = (movement: Movement) => ViewStyle & ImageStyle;

/** Returns a style that animates these properties whenever they change. */
export type CreateTransition = (
  properties: readonly (keyof ViewStyle)[],
  durationMs: number,
) => ViewStyle & ImageStyle;
