import { createRef, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  type HostInstance,
  PanResponder,
  type PanResponderGestureState,
} from 'react-native';
import { ignoreClickAfterDrag } from '../../platform/controls/clickAfterDrag';
import { pulls } from '../../platform/controls/pulls';
import { useLatestCallback } from '../hooks/useLatestCallback';

const PULL_STARTS = 16;
const PULL_CLOSES = 70;
const FLING_PER_MS = 0.5;
const RETURNS_MS = 200;
/** A sheet that closes has slid out by then. */
const CLOSED_MS = 300;

/**
 * Lets the user pull a view down, which then calls `onPulled`. Returns the properties of an
 * `Animated.View`, whose uppermost part is a handle.
 */
export function usePullDown(handleHeight: number, onPulled?: () => void) {
  const pulled = useLatestCallback(() => onPulled?.());
  const [view] = useState(() => {
    const ref = createRef<HostInstance>();
    const offset = new Animated.Value(0);

    const isPull = (event: GestureResponderEvent, gesture: PanResponderGestureState) => {
      const { dx, dy, moveY } = gesture;
      if (!ref.current || dy < PULL_STARTS || dy < 2 * Math.abs(dx)) return false;
      const distance = moveY - dy - ref.current.getBoundingClientRect().top;
      return distance < handleHeight || pulls.canPullContent(event, ref.current, distance);
    };
    const goBack = (delay = 0) =>
      Animated.timing(offset, {
        toValue: 0,
        delay,
        duration: RETURNS_MS,
        useNativeDriver: true,
      }).start();

    const { panHandlers } = PanResponder.create({
      onMoveShouldSetPanResponder: isPull,
      onPanResponderGrant: ignoreClickAfterDrag,
      onPanResponderMove: (_, { dy }) => offset.setValue(Math.max(dy, 0)),
      onPanResponderRelease: (_, { dy, vy }) => {
        const isFarEnough = dy > PULL_CLOSES || vy > FLING_PER_MS;
        if (isFarEnough) pulled();
        goBack(isFarEnough ? CLOSED_MS : 0);
      },
      onPanResponderTerminate: () => goBack(),
      // On Android, a list can still take over.
      onShouldBlockNativeResponder: () => false,
    });
    const style = [pulls.pulledView, { transform: [{ translateY: offset }] }];
    return { ...panHandlers, ref, style };
  });
  return onPulled && view;
}
