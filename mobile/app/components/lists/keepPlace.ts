import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native';

/**
 * Returns properties for a scroll view that is closed and opened again: it then shows the same
 * place.
 */
export function keepPlace() {
  let y = 0;
  return {
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      // Browsers report the end of a movement later. A view that has been closed by then has no
      // height, and no place.
      if (nativeEvent.layoutMeasurement.height > 0) y = nativeEvent.contentOffset.y;
    },
    scrollEventThrottle: 16,
    ref: (view: ScrollViewInstance | null) => view?.scrollTo({ y, animated: false }),
  };
}
