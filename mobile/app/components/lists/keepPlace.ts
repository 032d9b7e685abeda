import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native';

/** Returns properties for a scroll view that is closed and opened again: it then shows the same place. */
export function keepPlace() {
  let y = 0;
  return {
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      y = nativeEvent.contentOffset.y;
    },
    ref: (view: ScrollViewInstance | null) => view?.scrollTo({ y, animated: false }),
  };
}
