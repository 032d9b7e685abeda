import type { ComponentType, ReactNode } from 'react';

/** The finger's position in the window, and its distance from where the drag began. */
export type HeldPoint = {
  absoluteX: number;
  absoluteY: number;
  translationX: number;
  translationY: number;
};

type Props = {
  children: ReactNode;
  disabled?: boolean;
  onHold: (point: HeldPoint) => void;
  onDrag: (point: HeldPoint) => void;
  onRelease: () => void;
  /** Called for the right mouse button and the keyboard's menu key, which replace holding. */
  onMenu: (point: HeldPoint) => void;
};

export const HOLD_MS = 350;

/**
 * A view that can be held and then dragged without lifting the finger. Short presses go to its
 * child.
 */
export type HoldAndDragComponent = ComponentType<Props>;
