import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { Carousel, type CarouselRef, Pagination } from 'react-native-reanimated-carousel';
import { ignoreClickAfterDrag } from '../../platform/clickAfterDrag';
import type { PagesProps } from './Pages';

export default function SwipedPages({
  items,
  renderPage,
  width,
  start,
  loop,
  dots,
  onChange,
  style,
  ref,
}: PagesProps<unknown>) {
  const progress = useSharedValue(start ?? 0);
  const carousel = useRef<CarouselRef>(null);
  useImperativeHandle(ref, () => ({ next: () => carousel.current?.next() }), []);
  return (
    <View style={style}>
      <Carousel
        data={items}
        defaultIndex={start}
        itemSize={width}
        loop={loop}
        onScrollStart={ignoreClickAfterDrag}
        onSnapToItem={onChange}
        progress={progress}
        ref={carousel}
        renderItem={renderPage}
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
  dots: { gap: 8, justifyContent: 'center', left: 0, position: 'absolute', right: 0 },
  dot: { borderRadius: 4, height: 8, width: 8 },
});
