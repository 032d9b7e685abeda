import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { track } from '../../core/analytics/track';
import { ResponsiveStyleSheet } from '../../core/theme/responsive';
import { CachedImage, preloadImages } from '../../platform/controls/CachedImage';
import { createMovement, Moving } from '../../platform/controls/movement';
import { countsEachPress } from '../../platform/controls/strayPresses';
import { RecipeImagePlaceholder } from './RecipeImagePlaceholder';
import { SlideshowBars } from './SlideshowBars';
import type { useSlideshow } from './useSlideshow';

const CARD = { width: 250, height: 200 };
const HOLD_STARTS_MS = 200;
/** The part of the frame that stays free below the placeholder's drawing, for the texts. */
const ABOVE_TEXTS = 0.4;

type Size = { width: number; height: number };

type Props = Size & {
  imageUrls: readonly string[];
  /** Returned by `useSlideshow`: the owner can stop it while the pictures are out of sight. */
  slideshow: ReturnType<typeof useSlideshow>;
  recipeId?: string;
  /** The position of the tapped card: the first picture grows from there. */
  pageX?: number;
  pageY?: number;
  /** Turns off the opening animation and the slow zoom. */
  isStill?: boolean;
  /** The height of the animated layer, when it differs from the frame's. */
  layerHeight?: number;
  renderPicture?: (uri: string, index: number) => ReactNode;
  /** Shown above the pictures and below the texts. */
  shade?: ReactNode;
  /** Shown above the bars. */
  upperContent?: ReactNode;
  /** Shown below the bars. Without it, the bars have some distance from the lower edge. */
  lowerContent?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** The picture grows out of the tapped card, and then zooms slowly in and out. */
const createMovements = ({ width, height }: Size, pageX: number, pageY: number) => ({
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

/**
 * A tap shows the next or previous picture, a long press pauses the slideshow, and a scroll does
 * neither.
 */
function useTouches({ imageUrls, slideshow, recipeId }: Props) {
  const start = useRef({ pageY: 0, time: 0 });
  const count = imageUrls.length;

  /** Returns NaN for presses by keyboard or screen reader, which have no position. */
  const travelOf = ({ nativeEvent }: Partial<GestureResponderEvent>) =>
    Math.abs(Number(nativeEvent?.pageY) - start.current.pageY);

  return {
    onPressIn: ({ nativeEvent }: GestureResponderEvent) => {
      start.current = { pageY: nativeEvent.pageY, time: Date.now() };
      slideshow.stop();
    },
    onPressOut: (event: GestureResponderEvent) => {
      const isScroll = travelOf(event) > 1;
      // After a scroll, the slideshow starts again when the user has scrolled back up.
      if (!isScroll) slideshow.start({ isResumed: true });
    },
    turn: (step: 1 | -1) => (event: GestureResponderEvent) => {
      const travel = travelOf(event);
      const isHold = travel <= 1 && Date.now() - start.current.time >= HOLD_STARTS_MS;
      if (count < 2 || travel > 1 || isHold) return;
      const name =
        step > 0 ? 'RECIPE_DETAIL_VIEWED_NEXT_IMAGE' : 'RECIPE_DETAIL_VIEWED_PREVIOUS_IMAGE';
      track(name, { recipeId, count });
      slideshow.move(step);
    },
  };
}

const renderCover = (uri: string) => (
  <CachedImage resizeMode="cover" source={{ uri }} style={styles.picture} />
);

/** Shows a recipe's pictures one after the other, with texts above them. */
export function ImageSlideshow(props: Props) {
  const { imageUrls, slideshow, width, height, layerHeight = height, style } = props;
  const { pageX = 0, pageY = 0, isStill, renderPicture = renderCover } = props;
  const [movements] = useState(() =>
    isStill ? undefined : createMovements({ width, height: layerHeight }, pageX, pageY),
  );
  const { turn, ...touches } = useTouches(props);
  const { index, progress } = slideshow;
  const count = imageUrls.length;
  const uri = imageUrls[index];

  const addresses = imageUrls.join(' ');
  // biome-ignore lint/correctness/useExhaustiveDependencies: the array is a new one at every render
  useEffect(() => {
    if (count > 1) preloadImages([...imageUrls]);
  }, [addresses]);

  const renderTouchArea = (step: 1 | -1, place: ViewStyle) => (
    <Pressable
      accessibilityLabel={step > 0 ? 'Next picture' : 'Previous picture'}
      accessibilityRole="button"
      accessible={count > 1}
      aria-hidden={count < 2}
      onPress={turn(step)}
      ref={countsEachPress}
      tabIndex={count > 1 ? 0 : -1}
      {...touches}
      style={[styles.touchArea, place, { height }]}
    />
  );

  return (
    <View style={[style, { height, width }]}>
      <Moving.View style={[styles.layer, { height: layerHeight, width }, movements?.zoomIn]}>
        <Moving.View style={[StyleSheet.absoluteFill, movements?.breathe]}>
          {uri ? (
            renderPicture(uri, index)
          ) : (
            <RecipeImagePlaceholder
              height={height}
              style={!!props.upperContent && { paddingBottom: height * ABOVE_TEXTS }}
              width={width}
            />
          )}
        </Moving.View>
      </Moving.View>
      <View pointerEvents="none" style={styles.dimmer} />
      {props.shade}
      <View style={styles.upperContent}>
        {renderTouchArea(1, { left: width / 3, right: 0 })}
        {renderTouchArea(-1, { left: 0, width: width / 3 })}
        {props.upperContent}
      </View>
      <SlideshowBars count={count} index={index} progress={progress} width={width} />
      {props.lowerContent ?? <View style={styles.belowBars} />}
    </View>
  );
}

const styles = ResponsiveStyleSheet.create({
  // Without clipping, the zoomed picture would make the screen scroll sideways.
  layer: { left: 0, overflow: 'hidden', position: 'absolute', top: 0 },
  picture: { height: '100%', width: '100%' },
  dimmer: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  upperContent: { flex: 1, justifyContent: 'flex-end' },
  touchArea: { position: 'absolute', top: 0 },
  belowBars: { height: 13 },
});
