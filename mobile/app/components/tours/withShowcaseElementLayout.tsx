import { type ComponentType, useEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import {
  addShowcaseItem,
  removeShowcaseElement,
  type ShowcaseItem,
} from '../../core/onboarding/showcase';

type Frame = Pick<ShowcaseItem, 'itemX' | 'itemY' | 'itemW' | 'itemH'>;

/**
 * Describes an element for guided tours. Its position and size are measured if they aren't given.
 */
export type TourTarget = Pick<
  ShowcaseItem,
  | 'id'
  | 'rectangle'
  | 'onInteractEnd'
  | 'onUndoInteraction'
  | 'tooltipText'
  | 'tooltipOffsetY'
  | 'tooltipOffsetYTargetBelow'
  | 'tooltipOffsetYTargetAbove'
  | 'tooltipPointerOffsetX'
> & {
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  xOffset?: number;
  yOffset?: number;
  wOffset?: number;
  hOffset?: number;
  /** Milliseconds until the element has stopped moving. */
  measureDelay?: number;
  onInteract?: (frame: Frame) => void;
};

export type WithShowcaseElementLayout = {
  /** Called from the layout handler: measures the element and registers it with the tours. */
  onLayoutShowcase: (element: HostInstance | null, extraDelayMs?: number) => void;
};

function frameOf(target: TourTarget, measured: [x: number, y: number, w: number, h: number]) {
  const [x, y, width, height] = measured;
  return {
    itemX: (target.x ?? x) + (target.xOffset ?? 0),
    itemY: (target.y ?? y) + (target.yOffset ?? 0),
    itemW: (target.width || width) + (target.wOffset ?? 0),
    itemH: (target.height || height) + (target.hOffset ?? 0),
  };
}

/** Lets the wrapped component be pointed at by a guided tour. */
export const withShowcaseElementLayout = <Props extends WithShowcaseElementLayout>(
  Wrapped: ComponentType<Props>,
) =>
  function ShowcaseElementLayout({
    id,
    x,
    y,
    width,
    height,
    xOffset,
    yOffset,
    wOffset,
    hOffset,
    measureDelay = 0,
    rectangle,
    onInteract,
    onInteractEnd,
    onUndoInteraction,
    tooltipText,
    tooltipOffsetY,
    tooltipOffsetYTargetBelow,
    tooltipOffsetYTargetAbove,
    tooltipPointerOffsetX,
    ...props
  }: Omit<Props, keyof WithShowcaseElementLayout | keyof TourTarget> & TourTarget) {
    // Identifies this element among those that have no id.
    const identity = useRef({}).current;
    const timers = useRef(new Set<ReturnType<typeof setTimeout>>()).current;
    const shown = useRef<HostInstance>(null);
    useEffect(
      () => () => {
        shown.current = null;
        for (const timer of timers) clearTimeout(timer);
        removeShowcaseElement(identity);
      },
      [identity, timers],
    );

    const register = (...measured: [number, number, number, number]) => {
      const [, , measuredWidth, measuredHeight] = measured;
      // A hidden element has no size, so a tour can't point at it.
      if (!measuredWidth || !measuredHeight) return;
      const geometry = { x, y, width, height, xOffset, yOffset, wOffset, hOffset };
      const frame = frameOf(geometry, measured);
      const item: ShowcaseItem = {
        id,
        ...frame,
        rectangle,
        tooltipText,
        tooltipOffsetY,
        tooltipOffsetYTargetBelow,
        tooltipOffsetYTargetAbove,
        tooltipPointerOffsetX,
        onInteract: () => onInteract?.(frame),
        onInteractEnd,
        onUndoInteraction,
        measure,
      };
      return addShowcaseItem(item, identity);
    };
    // Measures again, since the window may have been resized or a list scrolled.
    const measure = () =>
      new Promise<ShowcaseItem | undefined>(resolve => {
        if (shown.current) shown.current.measureInWindow((...now) => resolve(register(...now)));
        else resolve(undefined);
      });

    const onLayoutShowcase: WithShowcaseElementLayout['onLayoutShowcase'] = (
      element,
      extraDelayMs = 0,
    ) => {
      shown.current = element;
      const timer = setTimeout(() => {
        timers.delete(timer);
        element?.measureInWindow(register);
      }, measureDelay + extraDelayMs);
      timers.add(timer);
    };

    return <Wrapped {...(props as Props)} onLayoutShowcase={onLayoutShowcase} />;
  };
