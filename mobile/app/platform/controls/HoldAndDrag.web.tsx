import { useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { ignoreClickAfterDrag } from './clickAfterDrag';
import { type HeldPoint, HOLD_MS, type HoldAndDragComponent } from './HoldAndDrag.types';

/** A finger that moves less than this counts as still. */
const STILL_PX = 8;

type Handlers = Record<'onHold' | 'onDrag' | 'onMenu', (point: HeldPoint) => void> & {
  onRelease: () => void;
};

const pointOf = ({ clientX, clientY }: MouseEvent, start = { clientX, clientY }) => ({
  absoluteX: clientX,
  absoluteY: clientY,
  translationX: clientX - start.clientX,
  translationY: clientY - start.clientY,
});

/** Follows a press from its start to its end. */
function followPress(start: PointerEvent, { onHold, onDrag, onRelease }: Handlers) {
  let isHeld = false;
  const untilEnd = new AbortController();
  const options = { signal: untilEnd.signal };
  const timer = setTimeout(() => {
    isHeld = true;
    ignoreClickAfterDrag();
    onHold(pointOf(start));
  }, HOLD_MS);
  const end = () => {
    clearTimeout(timer);
    untilEnd.abort();
    if (isHeld) onRelease();
  };
  const move = (event: PointerEvent) => {
    const point = pointOf(event, start);
    if (isHeld) onDrag(point);
    else if (Math.hypot(point.translationX, point.translationY) > STILL_PX) end();
  };
  window.addEventListener('pointermove', move, options);
  window.addEventListener('pointerup', end, options);
  window.addEventListener('pointercancel', end, options);
  // During a hold, the page must not scroll, and the browser must not open its own menu.
  const keepPage = (event: Event) => {
    if (isHeld) event.preventDefault();
  };
  window.addEventListener('touchmove', keepPage, { ...options, passive: false });
  window.addEventListener('contextmenu', keepPage, { ...options, capture: true });
  return end;
}

export const HoldAndDrag: HoldAndDragComponent = ({ children, disabled, ...handlers }) => {
  const view = useRef<HostInstance>(null);
  const press = useEffectEvent((event: PointerEvent) =>
    event.isPrimary && event.button === 0 ? followPress(event, handlers) : undefined,
  );
  const openMenu = useEffectEvent((event: MouseEvent) => handlers.onMenu(pointOf(event)));

  useEffect(() => {
    const element = view.current as unknown as HTMLElement | null;
    if (disabled || !element) return;
    let endPress: (() => void) | undefined;
    const whileShown = new AbortController();
    const options = { signal: whileShown.signal };
    const start = (event: PointerEvent) => {
      endPress = press(event);
    };
    const menu = (event: MouseEvent) => {
      if (event.defaultPrevented) return;
      event.preventDefault();
      openMenu(event);
    };
    element.addEventListener('pointerdown', start, options);
    element.addEventListener('contextmenu', menu, options);
    return () => {
      whileShown.abort();
      endPress?.();
    };
  }, [disabled]);

  return (
    <View ref={view} style={styles.held}>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  // Prevents the browser from selecting text or offering to save a picture during a hold.
  held: { userSelect: 'none', WebkitTouchCallout: 'none' } as object,
});
