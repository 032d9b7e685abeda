import type { ImageStyle, ViewStyle } from 'react-native';

type Frame = Pick<ViewStyle, 'opacity' | 'transform'>;

/** What an element does by itself, without a script's work for each frame. */
type Movement = {
  /** How it looks at the start, at the end, and at percentages of the way. */
  frames: { from: Frame; to: Frame; [part: `${number}%`]: Frame };
  durationMs: number;
  delayMs?: number;
  /** The speed's curve: even unless given. */
  timing?: 'ease-in-out' | [x1: number, y1: number, x2: number, y2: number];
  /** Without an end: from the start again, or back and forth. */
  repeats?: 'fromStart' | 'backAndForth';
};

/** The style that makes a `Moving.View` or `Moving.Image` do so. */
export type CreateMovement = (movement: Movement) => ViewStyle & ImageStyle;

/** The style that makes it change these of its properties gradually, whenever they change. */
export type CreateTransition = (
  properties: readonly (keyof ViewStyle)[],
  durationMs: number,
) => ViewStyle & ImageStyle;
