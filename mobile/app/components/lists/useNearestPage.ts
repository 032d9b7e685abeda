import { useCallback } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import type { CarouselPanGesture } from 'react-native-reanimated-carousel';
import { scheduleOnRN } from 'react-native-worklets';
import { useLatestCallback } from '../hooks/useLatestCallback';

/** In points per second. */
const FASTEST_REST = 100;
const DURATION_MS = 250;

type Options = {
  count: number;
  width?: number;
  loop?: boolean;
  /** The index of the page that was shown before the drag. */
  current: number;
  showPage: (index: number) => void;
};

/**
 * After a drag that comes to rest before the finger is lifted, the carousel returns to the former
 * page, however far it was dragged. With the returned properties it shows the nearest page instead.
 */
export function useNearestPage({ count, width = 0, loop, current, showPage }: Options) {
  const offset = useSharedValue(0);
  const show = useLatestCallback(showPage);
  const onConfigurePanGesture = useCallback(
    (gesture: CarouselPanGesture) => {
      gesture.onEnd(({ velocityX }) => {
        'worklet';
        if (width === 0 || Math.abs(velocityX) > FASTEST_REST) return;
        const nearest = Math.round(-offset.value / width);
        const page = loop ? nearest : Math.min(Math.max(nearest, 0), count - 1);
        const index = ((page % count) + count) % count;
        if (index === current) return;
        offset.value = withTiming(-page * width, { duration: DURATION_MS }, isFinished => {
          if (isFinished) scheduleOnRN(show, index);
        });
      });
    },
    [count, width, loop, current, offset, show],
  );
  return { onConfigurePanGesture, scrollOffsetValue: offset };
}
