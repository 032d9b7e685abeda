import { useLayoutEffect, useRef, useState } from 'react';
import type {
  HostInstance,
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollViewInstance,
} from 'react-native';
import { HEADER_HEIGHT } from '../components/common/RecipeParallaxScrollView';
import type { RecipeDetailTab } from '../recipes/tabSets';

/** Where the tab bar stands when it has just come to rest under the header. */
const BELOW_HEADER = HEADER_HEIGHT + 5;
/** A tab with less left of it on screen gives way to what follows it. */
const LEAST_SHOWN_OF_TAB = 160;

/**
 * The screen's tabs: each opens where it was left, and a copy of the bar stays under the header while
 * the tab's content is being read.
 */
export function useRecipeTabs() {
  const [currentTab, open] = useState<RecipeDetailTab>('INGREDIENTS');
  const [isPinned, setPinned] = useState(false);
  const scrollView = useRef<ScrollViewInstance | null>(null);
  const bar = useRef<HostInstance | null>(null);
  const place = useRef({ offsets: {} as Record<string, number>, isPassed: false, barOffset: 0 });
  const height = useRef(0);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const offset = nativeEvent.contentOffset.y;
    place.current.offsets[currentTab] = offset;
    bar.current?.measureInWindow((_x, y) => {
      place.current.barOffset = offset + y - BELOW_HEADER;
      place.current.isPassed = y <= HEADER_HEIGHT;
      setPinned(y <= HEADER_HEIGHT && y + height.current > LEAST_SHOWN_OF_TAB);
    });
  };

  useLayoutEffect(() => {
    const { offsets, isPassed, barOffset } = place.current;
    const y = Math.max(offsets[currentTab] ?? 0, isPassed ? barOffset : 0);
    if (y > 0) scrollView.current?.scrollTo({ animated: false, y });
  }, [currentTab]);

  return {
    currentTab,
    open,
    isPinned,
    setScrollView: (mounted: ScrollViewInstance | null) => {
      scrollView.current = mounted;
    },
    bar,
    onScroll,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      height.current = nativeEvent.layout.height;
    },
  };
}

export type RecipeTabs = ReturnType<typeof useRecipeTabs>;
