import type { ComponentType, ReactNode } from 'react';

/** Where the finger is in the window, and how far it has moved since it began to drag. */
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
  /** For those who hold nothing: the other mouse button, or the keyboard's menu key. */
  onMenu: (point: HeldPoint) => void;
};

export const HOLD_MS = 350;

/** Something that is pressed and held, and then dragged without lifting. A short press is its child's. */
export type HoldAndDragComponent = ComponentType<Props>;
