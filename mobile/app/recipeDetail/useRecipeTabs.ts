import { useLayoutEffect, useRef, useState } from 'react';
import type {
  HostInstance,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollViewInstance,
} from 'react-native';
import { HEADER_HEIGHT } from '../components/headers/RecipeParallaxScrollView';
import type { RecipeDetailTab } from '../recipes/tabSets';

/** The tab bar's distance from the top of the window when it touches the header. */
const BELOW_HEADER = HEADER_HEIGHT + 5;
/**
 * The tab bar leaves its place below the header when less than this much of the tab's content is
 * visible.
 */
const LEAST_SHOWN_OF_TAB = 160;

const startPlace = () => ({
  offset: 0,
  /** Where each tab was left. */
  offsets: {} as Record<string, number>,
  /**
   * Whether the tab bar has reached the header. `partRead` is the part of the tab's content above
   * the window, from 0 to 1.
   */
  isPassed: false,
  barOffset: 0,
  partRead: 0,
});

/**
 * Holds the state of the recipe screen's tabs. Each tab remembers its scroll position, and a copy
 * of the tab bar stays below the header while the content scrolls.
 */
export function useRecipeTabs() {
  const [currentTab, open] = useState<RecipeDetailTab>('INGREDIENTS');
  const [isPinned, setPinned] = useState(false);
  const scrollView = useRef<ScrollViewInstance | null>(null);
  /** The view that contains the tab bar and the tab's content. */
  const block = useRef<HostInstance | null>(null);
  const place = useRef(startPlace());
  /** The part of the tab's content that was above the window before the phone was rotated. */
  const partToPass = useRef(0);

  const updatePlace = () => {
    const here = place.current;
    block.current?.measureInWindow((_x, y, _width, height) => {
      here.barOffset = here.offset + y - BELOW_HEADER;
      here.isPassed = y <= HEADER_HEIGHT;
      here.partRead = (BELOW_HEADER - y) / height;
      setPinned(here.isPassed && y + height > LEAST_SHOWN_OF_TAB);
    });
  };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const offset = nativeEvent.contentOffset.y;
    place.current.offset = offset;
    place.current.offsets[currentTab] = offset;
    updatePlace();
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
      // Rotating the phone replaces the layout, and each layout has its own scroll view.
      partToPass.current = place.current.isPassed ? place.current.partRead : 0;
      place.current = startPlace();
      scrollView.current = mounted;
    },
    block,
    onScroll,
    onLayout: () => {
      // The recipe may have arrived after somebody has scrolled its placeholder.
      if (partToPass.current <= 0) return updatePlace();
      const part = partToPass.current;
      partToPass.current = 0;
      block.current?.measureInWindow((_x, y, _width, height) =>
        scrollView.current?.scrollTo({ animated: false, y: y - BELOW_HEADER + part * height }),
      );
    },
  };
}

export type RecipeTabs = ReturnType<typeof useRecipeTabs>;
