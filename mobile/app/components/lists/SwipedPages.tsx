import { type ReactElement, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { Carousel, type CarouselRef, Pagination } from 'react-native-reanimated-carousel';
import { ignoreClickAfterDrag } from '../../platform/controls/clickAfterDrag';
import { makeInert } from '../../platform/keysAndFocus/makeInert';
import { useNearestPage } from './useNearestPage';

export type PagesHandle = { next: () => void };

export type PagesProps<Item> = {
  items: Item[];
  renderPage: (page: { item: Item; index: number }) => ReactElement;
  width?: number;
  /** The index of the first page to show. */
  start?: number;
  /** Continues with the first page after the last. */
  loop?: boolean;
  /** Shows a row of dots above the pages, one for each page. */
  dots?: { bottom: number; color: string; currentColor: string };
  onChange?: (index: number) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<PagesHandle>;
};

export default function SwipedPages({
  items,
  renderPage,
  width,
  start = 0,
  loop,
  dots,
  onChange,
  style,
  ref,
}: PagesProps<unknown>) {
  const progress = useSharedValue(start);
  const [current, setCurrent] = useState(start);
  const carousel = useRef<CarouselRef>(null);
  useImperativeHandle(ref, () => ({ next: () => carousel.current?.next() }), []);
  const showPage = (index: number) => {
    setCurrent(index);
    onChange?.(index);
  };
  const nearestPage = useNearestPage({ count: items.length, width, loop, current, showPage });

  // The browser scrolls to a focused element without telling the carousel, so only the current page
  // may receive the focus.
  const renderItem = (page: { item: unknown; index: number }) => {
    const isAside = page.index !== current;
    return (
      <View aria-hidden={isAside} ref={view => makeInert(view, isAside)} style={styles.page}>
        {renderPage(page)}
      </View>
    );
  };

  return (
    <View style={style}>
      <Carousel
        {...nearestPage}
        data={items}
        defaultIndex={current}
        itemSize={width}
        // A new width remounts the carousel, which keeps the current page in place.
        key={width}
        loop={loop}
        onScrollStart={ignoreClickAfterDrag}
        onSnapToItem={showPage}
        progress={progress}
        ref={carousel}
        renderItem={renderItem}
        style={StyleSheet.absoluteFill}
      />
      {dots && items.length > 1 && (
        <Pagination
          activeDotStyle={{ backgroundColor: dots.currentColor }}
          containerStyle={[styles.dots, { bottom: dots.bottom }]}
          count={items.length}
          dotStyle={{ ...styles.dot, backgroundColor: dots.color }}
          getItemAccessibilityLabel={(index, count) => `Page ${index + 1} of ${count}`}
          onPress={index => carousel.current?.scrollTo({ index, animated: true })}
          progress={progress}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  dots: { gap: 8, justifyContent: 'center', left: 0, position: 'absolute', right: 0 },
  dot: { borderRadius: 4, height: 8, width: 8 },
});
