import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { RefreshControlProps, RefreshControlType } from './RefreshControl.types';
import { useRefresh } from './useRefresh';

const PULL_TO_REFRESH = 70;
const LONGEST_PULL = 110;
const WHEEL_RESTS_MS = 250;

/** Measures how far the finger or the mouse wheel pulls the list down at its top. */
function usePull(onPulled: () => void) {
  const frame = useRef<ComponentRef<typeof View>>(null);
  const [pull, setPull] = useState(0);
  const refresh = useEffectEvent(onPulled);

  useEffect(() => {
    const element = frame.current as unknown as HTMLElement;
    const isAtTop = () => (element.firstElementChild?.scrollTop ?? 0) <= 0;
    let start: number | undefined;
    let distance = 0;
    let rest: ReturnType<typeof setTimeout> | undefined;

    const move = (to: number) => {
      distance = Math.max(0, Math.min(to, LONGEST_PULL));
      setPull(distance);
    };
    const release = () => {
      if (distance >= PULL_TO_REFRESH) refresh();
      start = undefined;
      move(0);
    };
    const onTouchStart = ({ touches }: TouchEvent) => {
      start = isAtTop() && touches.length === 1 ? touches[0].clientY : undefined;
    };
    const onTouchMove = (event: TouchEvent) => {
      if (start === undefined) return;
      move((event.touches[0].clientY - start) / 2);
      if (distance > 0 && event.cancelable) event.preventDefault();
    };
    // The wheel only pulls the list if it was at its top when the wheel started to turn.
    let wheelPulls = false;
    const onWheel = ({ deltaY }: WheelEvent) => {
      if (rest === undefined) wheelPulls = isAtTop() && deltaY < 0;
      clearTimeout(rest);
      rest = setTimeout(() => {
        rest = undefined;
        if (wheelPulls) release();
      }, WHEEL_RESTS_MS);
      if (wheelPulls) move(distance - deltaY / 4);
    };

    element.addEventListener('touchstart', onTouchStart, { passive: true });
    element.addEventListener('touchmove', onTouchMove, { passive: false });
    element.addEventListener('touchend', release);
    element.addEventListener('touchcancel', release);
    element.addEventListener('wheel', onWheel, { passive: true });
    return () => {
      clearTimeout(rest);
      element.removeEventListener('touchstart', onTouchStart);
      element.removeEventListener('touchmove', onTouchMove);
      element.removeEventListener('touchend', release);
      element.removeEventListener('touchcancel', release);
      element.removeEventListener('wheel', onWheel);
    };
  }, []);

  return { frame, pull };
}

function WebRefreshControl({ onRefresh, refreshing, style, children }: RefreshControlProps) {
  const { isBusy, refresh } = useRefresh({ onRefresh, refreshing });
  const { frame, pull } = usePull(refresh);

  return (
    <View ref={frame} style={style}>
      {children}
      {(isBusy || pull > 0) && (
        <View
          pointerEvents="none"
          style={[
            styles.sign,
            {
              opacity: isBusy ? 1 : Math.min(1, pull / PULL_TO_REFRESH),
              transform: [{ translateY: isBusy ? PULL_TO_REFRESH / 2 : pull / 2 }],
            },
          ]}
        >
          <ActivityIndicator animating={isBusy} color="#11CD86" hidesWhenStopped={false} />
        </View>
      )}
    </View>
  );
}

export const RefreshControl: RefreshControlType = WebRefreshControl;

const styles = StyleSheet.create({
  sign: {
    alignItems: 'center',
    alignSelf: 'center',
    backgroundColor: 'white',
    borderRadius: 20,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.18)',
    height: 40,
    justifyContent: 'center',
    position: 'absolute',
    top: -20,
    width: 40,
  },
});
