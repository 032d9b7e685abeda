import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderEvent,
  type ImageStyle,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { track } from '../../core/analytics/track';
import { ResponsiveStyleSheet } from '../../core/theme/responsive';
import { BUCKET_URL } from '../../core/utils/images';
import { CachedImage, preloadImages } from '../../platform/CachedImage';
import type { CachedImageProps } from '../../platform/CachedImage.types';
import { PLATFORM_LOOK } from '../../platform/look';
import { createMovement, Moving } from '../../platform/movement';
import { FastImageWithLoading } from './FastImageWithLoading';
import { GradientOverlay } from './GradientOverlay';
import { ParallaxHeader } from './ParallaxHeader';
import { SlideshowBars } from './SlideshowBars';
import { useSlideshow } from './useSlideshow';
import { INITIAL_HEIGHT, INITIAL_WIDTH } from './withScreenWidth';

/** The height of the recipe screen's white header bar. */
export const HEADER_HEIGHT = PLATFORM_LOOK.parallaxHeader.height;

const CARD = { width: 250, height: 200 };
const HOLD_STARTS_MS = 200;
/** So many windows before the end of the content, more of it is asked for. */
const END_IS_NEAR = 1.7;

type Props = {
  imageUrls: string[];
  recipeId?: string;
  /** A small version of the first picture, below the bucket's address. */
  smallImageFile?: string | null;
  /** The list brings the screen up itself: a rounded card, without movements of its own. */
  zoomInTransition?: boolean;
  /** Where the tapped card stands. */
  pageX?: number;
  pageY?: number;
  /** Takes the picture out of its box's layout. */
  background?: boolean;
  imageStyle?: StyleProp<ImageStyle>;
  imageProps?: Partial<CachedImageProps>;
  imageContainerStyle?: StyleProp<ViewStyle>;
  getRef?: (scrollView: ScrollViewInstance | null) => void;
  renderHeaderExpanded?: () => ReactNode;
  renderHeaderCollapsed?: () => ReactNode;
  renderSubHeader?: () => ReactNode;
  /** Over the first picture only. */
  renderUpperImageContent?: () => ReactNode;
  renderLowerImageContent?: () => ReactNode;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  onEndReached?: () => void;
  children?: ReactNode;
};

type Window = { width: number; height: number };

/** The picture grows out of the tapped card and then breathes slowly. */
const createMovements = ({ width, height }: Window, pageX: number, pageY: number) => ({
  zoomIn: createMovement({
    frames: {
      from: {
        transform: [
          { translateX: pageX + (CARD.width - width) / 2 },
          { translateY: pageY + (CARD.height - height) / 2 },
          { scaleX: CARD.width / width },
          { scaleY: CARD.height / height },
        ],
      },
      to: { transform: [{ translateX: 0 }, { translateY: 0 }, { scaleX: 1 }, { scaleY: 1 }] },
    },
    durationMs: 200,
    timing: [0.165, 0.84, 0.44, 1],
  }),
  breathe: createMovement({
    frames: { from: { transform: [{ scale: 1 }] }, to: { transform: [{ scale: 1.05 }] } },
    delayMs: 200,
    durationMs: 10_000,
    repeats: 'backAndForth',
    timing: 'ease-in-out',
  }),
});

const createSizes = ({ width, height }: Window, isCard: boolean) =>
  ResponsiveStyleSheet.create({
    picture: { height: isCard ? width * 1.3015 : height * 0.8, width },
    cover: { height, left: 0, position: 'absolute', top: 0, width },
  });

/** The recipe screen's frame: a slideshow above the content, under a header that turns white. */
export function RecipeParallaxScrollView({
  imageUrls,
  recipeId,
  smallImageFile,
  zoomInTransition = false,
  pageX = 0,
  pageY = 0,
  background,
  imageStyle,
  imageProps,
  imageContainerStyle,
  getRef,
  renderHeaderExpanded,
  renderHeaderCollapsed,
  renderSubHeader,
  renderUpperImageContent,
  renderLowerImageContent,
  onScroll,
  onEndReached,
  children,
}: Props) {
  const [window] = useState(() => ({ width: INITIAL_WIDTH, height: INITIAL_HEIGHT }));
  const [sizes] = useState(() => createSizes(window, zoomInTransition));
  const [movements] = useState(() =>
    zoomInTransition ? undefined : createMovements(window, pageX, pageY),
  );
  const [scrollY] = useState(() => new Animated.Value(0));
  const endReachedForHeight = useRef(0);
  const touchStart = useRef({ pageY: 0, time: 0 });
  const count = imageUrls.length;
  const { index, slideshow } = useSlideshow(count);

  const addresses = imageUrls.join(' ');
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list is new at every drawing
  useEffect(() => {
    if (count > 1) preloadImages(imageUrls);
  }, [addresses]);

  const startTouch = ({ nativeEvent }: GestureResponderEvent) => {
    touchStart.current = { pageY: nativeEvent.pageY, time: Date.now() };
    slideshow.stop();
  };

  /** Not a number for keys and screen readers: they press in no place. */
  const travelOf = ({ nativeEvent }: Partial<GestureResponderEvent>) =>
    Math.abs(Number(nativeEvent?.pageY) - touchStart.current.pageY);

  const endTouch = (event: GestureResponderEvent) => {
    const isScroll = travelOf(event) > 1;
    // A scroll sets the slideshow going again when it comes back up.
    if (!isScroll) slideshow.start({ isResumed: true });
  };

  const turn = (step: 1 | -1) => (event: GestureResponderEvent) => {
    const travel = travelOf(event);
    const isHold = travel <= 1 && Date.now() - touchStart.current.time >= HOLD_STARTS_MS;
    if (count < 2 || travel > 1 || isHold) return;
    const name =
      step > 0 ? 'RECIPE_DETAIL_VIEWED_NEXT_IMAGE' : 'RECIPE_DETAIL_VIEWED_PREVIOUS_IMAGE';
    track(name, { recipeId, count });
    slideshow.move(step);
  };

  const handleScroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize } = event.nativeEvent;
    const isEndNear = contentSize.height - contentOffset.y < END_IS_NEAR * window.height;
    if (isEndNear && contentSize.height !== endReachedForHeight.current) {
      endReachedForHeight.current = contentSize.height;
      onEndReached?.();
    }
    if (contentOffset.y > window.height / 2) slideshow.stop();
    else if (contentOffset.y < window.height / 2) slideshow.start({ isResumed: true });
    onScroll?.(event);
  };

  const renderCover = () => {
    const uri = imageUrls[index];
    if (!uri) return null;
    const picture = {
      resizeMode: 'cover' as const,
      source: { uri },
      style: [imageStyle, background && styles.background, sizes.picture],
      ...imageProps,
    };
    if (index > 0 || !smallImageFile) return <CachedImage {...picture} />;
    return (
      <FastImageWithLoading
        {...picture}
        key={uri}
        loadingSource={{ uri: BUCKET_URL + smallImageFile, priority: 'high' }}
      />
    );
  };

  const renderTouchArea = (step: 1 | -1, place: ViewStyle) => (
    <Pressable
      accessibilityLabel={step > 0 ? 'Next picture' : 'Previous picture'}
      accessibilityRole="button"
      accessible={count > 1}
      onPress={turn(step)}
      onPressIn={startTouch}
      onPressOut={endTouch}
      style={[styles.touchArea, place, { height: sizes.picture.height }]}
    />
  );

  const fadeDistance = styles.header.maxHeight - styles.header.height;
  const collapsedOpacity = scrollY.interpolate({
    inputRange: [0, fadeDistance / 1.2, fadeDistance],
    outputRange: [0, 1, 1],
    extrapolate: 'clamp',
  });
  return (
    <View
      style={[styles.screen, zoomInTransition && [styles.card, { height: window.height + 50 }]]}
    >
      <Animated.ScrollView
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
          useNativeDriver: true,
          listener: handleScroll,
        })}
        ref={getRef}
        scrollEventThrottle={5}
        showsVerticalScrollIndicator={false}
        testID="recipe"
      >
        <View style={[imageContainerStyle, sizes.picture]}>
          <Moving.View style={[sizes.cover, movements?.zoomIn]}>
            <Moving.View style={[StyleSheet.absoluteFill, movements?.breathe]}>
              {renderCover()}
            </Moving.View>
          </Moving.View>
          <View pointerEvents="none" style={styles.dimmer} />
          {GradientOverlay}
          <View style={styles.upperContent}>
            {renderTouchArea(1, { left: window.width / 3, right: 0 })}
            {renderTouchArea(-1, { left: 0, width: window.width / 3 })}
            {index === 0 && renderUpperImageContent?.()}
          </View>
          <SlideshowBars
            count={count}
            index={index}
            progress={slideshow.progress}
            width={window.width}
          />
          <View style={styles.lowerContent}>{renderLowerImageContent?.()}</View>
        </View>
        {children}
      </Animated.ScrollView>
      <ParallaxHeader
        collapsed={renderHeaderCollapsed?.()}
        collapsedOpacity={collapsedOpacity}
        expanded={renderHeaderExpanded?.()}
      >
        {renderSubHeader?.()}
      </ParallaxHeader>
    </View>
  );
}

const styles = ResponsiveStyleSheet.create({
  screen: { backgroundColor: 'white', flex: 1 },
  card: { borderRadius: 20, flex: 0, overflow: 'hidden' },
  /** Only its sizes are used, for the distance over which the bar fades in. */
  header: PLATFORM_LOOK.parallaxHeader,
  background: { position: 'absolute' },
  dimmer: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  upperContent: { flex: 1, justifyContent: 'flex-end' },
  touchArea: { position: 'absolute', top: 0 },
  lowerContent: { height: 116 },
});
