import { type ReactNode, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { createMovement, Moving } from '../../platform/movement';

const FADE_MS = 1000;

/** One movement from the start on: during a delay of its own the element would still be seen. */
function fadeInAfter(delayMs: number) {
  const durationMs = delayMs + FADE_MS;
  const start = `${Math.round((100 * delayMs) / durationMs)}%` as const;
  const hidden = { opacity: 0 };
  return createMovement({
    durationMs,
    frames: { from: hidden, [start]: hidden, to: { opacity: 1 } },
  });
}

type Props = { delayMs?: number; style?: StyleProp<ViewStyle>; children: ReactNode };

/** Lets a page build itself up, part by part. */
export function FadeIn({ delayMs = 0, style, children }: Props) {
  const [movement] = useState(() => fadeInAfter(delayMs));
  return <Moving.View style={[style, movement]}>{children}</Moving.View>;
}
