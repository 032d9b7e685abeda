import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useLatestCallback } from './useLatestCallback';

/** A finger that rests on the list still moves it a little. */
const SMALLEST_MOVE = 12;

/**
 * Tells whether the user is reading on, in a list with this `onScroll`: has scrolled down last, and
 * hasn't reached the end. Whoever comes back to the screen has another aim.
 */
export function useScrollsDown() {
  const [scrollsDown, setScrollsDown] = useState(false);
  /** The furthest position in the current direction. */
  const turn = useRef(0);
  useFocusEffect(useCallback(() => setScrollsDown(false), []));

  const onScroll = useLatestCallback(({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const end = Math.max(0, contentSize.height - layoutMeasurement.height);
    // On iPhones, a list bounces back at both ends.
    const y = Math.min(Math.max(contentOffset.y, 0), end);
    const moved = scrollsDown ? turn.current - y : y - turn.current;
    const turns = end - y < 1 ? scrollsDown : moved > SMALLEST_MOVE;
    if (turns) setScrollsDown(!scrollsDown);
    if (turns || moved < 0) turn.current = y;
  });
  return { scrollsDown, onScroll };
}
