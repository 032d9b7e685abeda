import { type ComponentType, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  PanResponder,
  type PanResponderGestureState,
  StyleSheet,
} from 'react-native';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { INITIAL_HEIGHT, INITIAL_WIDTH } from '../../components/hooks/useScreenWidth';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { ignoreClickAfterDrag } from '../../platform/controls/clickAfterDrag';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { swingingSpring, through } from './animation';
import { RecipePicture } from './RecipePicture';

export type WithRecipeTransition = {
  goBack: () => void;
  /**
   * Must be called when the content scrolls, because the screen can only be pulled down from its
   * top.
   */
  onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
};

export type RecipeScreen = Pick<ScreenProps<'RecipeContainer'>, 'navigation' | 'route'>;

/** In pixels. A shorter movement scrolls the content instead. */
const PULL_STARTS = 10;
/** A part of the window's height. After a shorter pull, the screen springs back. */
const PULL_CLOSES = 0.2;
const SHOW_CARD_AGAIN_MS = 200;
/** The distance from the finger to the corner of the card that it moves. */
const HELD_AT = { x: 150, y: 120 };

const clamp = (value: number, max: number) => Math.min(Math.max(value, 0), max);

const createStyle = (pull: Animated.Value) => ({
  opacity: through(pull, [0, 1], [0.8 * INITIAL_HEIGHT, 0]),
  transform: [
    { translateY: Animated.multiply(pull, 0.5) },
    { scale: through(pull, [0, 1], [INITIAL_HEIGHT, 0.8]) },
  ],
});

/** On iPhones, animates a copy of the card from the finger back to its place in the list. */
function useFlyingCard({ navigation, route }: RecipeScreen) {
  const { recipe, measures } = route.params;
  const [progress] = useState(() => new Animated.Value(0));
  const [start, setStart] = useState<{ x: number; y: number }>();

  const setCardOpacity = (opacity: number) => {
    if (PLATFORM_STYLES.hasOwnCardTransitions) measures?.setItemOpacity?.(opacity);
  };

  const fly = (from: { x: number; y: number }) => {
    setCardOpacity(0);
    setStart(from);
    Animated.spring(progress, { bounciness: 3, toValue: 1, useNativeDriver: true }).start(() => {
      setCardOpacity(1);
      navigation.goBack();
    });
  };

  const move = (from: number, to: number) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  const card = measures && start && (
    <Animated.View
      pointerEvents="none"
      style={[
        styles.flyingCard,
        {
          opacity: progress,
          transform: [
            { translateX: move(start.x, measures.pageX + 3) },
            { translateY: move(start.y, measures.pageY) },
          ],
        },
      ]}
    >
      <RecipePicture
        borderRadius={10}
        height={measures.itemHeight}
        recipe={recipe}
        width={measures.itemWidth}
      />
    </Animated.View>
  );
  return { canFly: PLATFORM_STYLES.hasOwnCardTransitions && !!measures, card, fly, setCardOpacity };
}

function usePull(screen: RecipeScreen) {
  const [pull] = useState(() => new Animated.Value(0));
  const place = useRef({ isAtTop: true, isClosing: false });
  const { canFly, card, fly, setCardOpacity } = useFlyingCard(screen);

  const close = (from = { x: 0, y: 0 }) => {
    if (!canFly) return screen.navigation.goBack();
    if (place.current.isClosing) return;
    place.current.isClosing = true;
    fly(from);
    pull.setValue(INITIAL_HEIGHT);
  };

  const springBack = () => {
    swingingSpring(pull, 0, 10).start();
    setTimeout(() => setCardOpacity(1), SHOW_CARD_AGAIN_MS);
  };

  const release = useLatestCallback(({ dy, moveX, moveY }: PanResponderGestureState) => {
    if (dy < PULL_CLOSES * INITIAL_HEIGHT) return springBack();
    close({
      x: clamp(moveX - HELD_AT.x, INITIAL_WIDTH),
      y: clamp(moveY - HELD_AT.y, INITIAL_HEIGHT),
    });
  });
  const follows = useLatestCallback(({ dy }: PanResponderGestureState) => {
    setCardOpacity(0);
    pull.setValue(Math.max(dy, 0));
  });
  const letGo = useLatestCallback(springBack);

  const [gesture] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: (_, { dy }) => place.current.isAtTop && dy > PULL_STARTS,
      onPanResponderGrant: ignoreClickAfterDrag,
      onPanResponderMove: (_, finger) => follows(finger),
      onPanResponderRelease: (_, finger) => release(finger),
      onPanResponderTerminate: letGo,
    }),
  );

  const showCard = useLatestCallback(() => setCardOpacity(1));
  useEffect(() => showCard, [showCard]);

  return {
    card,
    close: () => close(),
    layer: { ...gesture.panHandlers, style: [styles.content, createStyle(pull)] },
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      if (!place.current.isClosing) place.current.isAtTop = nativeEvent.contentOffset.y <= 0;
    },
  };
}

/** Lets the user close the recipe screen by pulling it down from its top. */
export const withRecipeNavigationAnimation = (
  Recipe: ComponentType<RecipeScreen & WithRecipeTransition>,
) =>
  function WithRecipeNavigationAnimation(screen: RecipeScreen) {
    const { card, close, layer, onScroll } = usePull(screen);
    return (
      <>
        <Animated.View {...layer}>
          <Recipe {...screen} goBack={close} onScroll={onScroll} />
        </Animated.View>
        {card}
      </>
    );
  };

const styles = StyleSheet.create({
  content: { flex: 1 },
  flyingCard: { left: 0, position: 'absolute', top: 0 },
});
