import { type ReactNode, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { createMovement, Moving } from '../../platform/controls/movement';

/**
 * The delay is a part of the animation, because the element would be visible before an animation
 * with a delayed start.
 */
function fadeInAfter(delayMs: number, fadeMs: number) {
  const durationMs = delayMs + fadeMs;
  const start = `${Math.round((100 * delayMs) / durationMs)}%` as const;
  const hidden = { opacity: 0 };
  return createMovement({
    durationMs,
    frames: { from: hidden, [start]: hidden, to: { opacity: 1 } },
  });
}

type Props = {
  delayMs?: number;
  /** The time from the first sight until the children are fully visible. */
  fadeMs?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Fades its children in after a delay, so that the parts of a page appear one after the other. */
export function FadeIn({ delayMs = 0, fadeMs = 1000, style, children }: Props) {
  const [movement] = useState(() => fadeInAfter(delayMs, fadeMs));
  return <Moving.View style={[style, movement]}>{children}</Moving.View>;
}
