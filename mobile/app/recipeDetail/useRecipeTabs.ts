import { useLayoutEffect, useRef, useState } from 'react';
import type {
  HostInstance,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollViewInstance,
} from 'react-native';
import { HEADER_HEIGHT } from '../components/common/RecipeParallaxScrollView';
import type { RecipeDetailTab } from '../recipes/tabSets';

/** The tab bar's distance from the window's top when it has been scrolled up to the header. */
const BELOW_HEADER = HEADER_HEIGHT + 5;
/** With less of the tab's content left on screen, its bar no longer stays under the header. */
const LEAST_SHOWN_OF_TAB = 160;

const startPlace = () => ({
  offsets: {} as Record<string, number>,
  /** The bar has reached the header; `partRead` of the tab lies above the window. */
  isPassed: false,
  barOffset: 0,
  partRead: 0,
});

/**
 * The screen's tabs: each opens where it was left, and a copy of the bar stays under the header while
 * the tab's content is being read.
 */
export function useRecipeTabs() {
  const [currentTab, open] = useState<RecipeDetailTab>('INGREDIENTS');
  const [isPinned, setPinned] = useState(false);
  const scrollView = useRef<ScrollViewInstance | null>(null);
  /** The bar with the tab's content under it. */
  const block = useRef<HostInstance | null>(null);
  const place = useRef(startPlace());
  /** The part of the tab that had been scrolled past when the phone was turned. */
  const partToPass = useRef(0);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const offset = nativeEvent.contentOffset.y;
    const here = place.current;
    here.offsets[currentTab] = offset;
    block.current?.measureInWindow((_x, y, _width, height) => {
      here.barOffset = offset + y - BELOW_HEADER;
      here.isPassed = y <= HEADER_HEIGHT;
      here.partRead = (BELOW_HEADER - y) / height;
      setPinned(here.isPassed && y + height > LEAST_SHOWN_OF_TAB);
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
      if (!mounted || mounted === scrollView.current) return;
      // The narrow and the wide layout have one each.
      partToPass.current = place.current.isPassed ? place.current.partRead : 0;
      place.current = startPlace();
      scrollView.current = mounted;
    },
    block,
    onScroll,
    onLayout: () => {
      if (partToPass.current <= 0) return;
      const part = partToPass.current;
      partToPass.current = 0;
      block.current?.measureInWindow((_x, y, _width, height) =>
        scrollView.current?.scrollTo({ animated: false, y: y - BELOW_HEADER + part * height }),
      );
    },
  };
}

export type RecipeTabs = ReturnType<typeof useRecipeTabs>;
