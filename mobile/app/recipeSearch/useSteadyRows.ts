import { useLayoutEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native';
import { useLatestCallback } from '../components/hooks/useLatestCallback';

/**
 * Returns props for a `ScrollView` below something that appears and disappears. It scrolls by the
 * same distance, so that the next press doesn't hit another row.
 */
export function useSteadyRows(heightAbove: number) {
  const ref = useRef<ScrollViewInstance>(null);
  const scrolledBy = useRef(0);
  const formerHeight = useRef(heightAbove);

  useLayoutEffect(() => {
    const added = heightAbove - formerHeight.current;
    formerHeight.current = heightAbove;
    if (!added) return;
    scrolledBy.current = Math.max(0, scrolledBy.current + added);
    ref.current?.scrollTo({ y: scrolledBy.current, animated: false });
  }, [heightAbove]);

  const onScroll = useLatestCallback(({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    scrolledBy.current = nativeEvent.contentOffset.y;
  });
  return { ref, onScroll, scrollEventThrottle: 16 };
}
