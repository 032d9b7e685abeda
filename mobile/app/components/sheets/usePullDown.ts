import { useState } from 'react';
import { Animated, PanResponder } from 'react-native';
import { ignoreClickAfterDrag } from '../../platform/controls/clickAfterDrag';
import { pulls } from '../../platform/controls/pulls';
import { useLatestCallback } from '../hooks/useLatestCallback';

/** Lists on phones begin to scroll earlier, and then the gesture is theirs. */
const PULL_STARTS = 16;
const PULL_CLOSES = 70;
const FLING_PER_MS = 0.5;
const RETURNS_MS = 200;
/** A sheet that closes has slid out by then. */
const CLOSED_MS = 300;

/**
 * Lets the user pull a view down, which then calls `onPulled`. Returns the properties of an
 * `Animated.View`.
 */
export function usePullDown(handleHeight: number, onPulled?: () => void) {
  const pulled = useLatestCallback(() => onPulled?.());
  const [view] = useState(() => {
    const offset = new Animated.Value(0);
    const goBack = (delay = 0) =>
      Animated.timing(offset, {
        toValue: 0,
        delay,
        duration: RETURNS_MS,
        useNativeDriver: true,
      }).start();
    const { panHandlers } = PanResponder.create({
      onMoveShouldSetPanResponder: (event, { dx, dy, moveY }) =>
        dy > PULL_STARTS &&
        dy > 2 * Math.abs(dx) &&
        !pulls.isForContent(event, moveY - dy, handleHeight),
      onPanResponderGrant: ignoreClickAfterDrag,
      onPanResponderMove: (_, { dy }) => offset.setValue(Math.max(dy, 0)),
      onPanResponderRelease: (_, { dy, vy }) => {
        const isFarEnough = dy > PULL_CLOSES || vy > FLING_PER_MS;
        if (isFarEnough) pulled();
        goBack(isFarEnough ? CLOSED_MS : 0);
      },
      onPanResponderTerminate: () => goBack(),
      onShouldBlockNativeResponder: () => false,
    });
    return { ...panHandlers, style: [pulls.pulledView, { transform: [{ translateY: offset }] }] };
  });
  return onPulled && view;
}
