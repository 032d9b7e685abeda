import { type ComponentType, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  PanResponder,
  type PanResponderGestureState,
  StyleSheet,
  View,
} from 'react-native';
import { useLatestCallback } from '../../components/common/useLatestCallback';
import { INITIAL_HEIGHT, INITIAL_WIDTH } from '../../components/common/withScreenWidth';
import type { RecipeCardMeasures } from '../../core/navigation/routeParams';
import { clampedSpring, slide, swingingSpring, through } from './animation';
import { RecipePicture } from './RecipePicture';
import type { RecipeScreen, WithRecipeTransition } from './withRecipeNavigationAnimation';
import {
  closesByPull,
  closesBySwipe,
  getDrag,
  getInterpolatedValue,
  getLanding,
  getOriginCoordinates,
  getPictureRatio,
} from './zoomGeometry';

const WINDOW = { width: INITIAL_WIDTH, height: INITIAL_HEIGHT };
const W = INITIAL_WIDTH;
const H = INITIAL_HEIGHT;
const AT_TOP = 10;
const LEAVE_AFTER_MS = 530;
const SHOW_CARD_AGAIN_MS = 200;
const SWIPE_MS = 120;

const createValues = () => ({
  /** From the card to the whole window. */
  opening: new Animated.Value(0),
  /** How far the finger has pulled the screen down and aside. */
  pullX: new Animated.Value(0),
  pullY: new Animated.Value(0),
  /** How far it has pushed the screen to the right. */
  swipe: new Animated.Value(0),
  /** Of the picture, from the finger to its card. */
  flight: new Animated.Value(0),
  flightX: new Animated.Value(0),
  flightY: new Animated.Value(0),
  flightScale: new Animated.Value(0),
});
type Values = ReturnType<typeof createValues>;

/** The animated styles of the screen's layers. */
function createStyles(values: Values, card: RecipeCardMeasures) {
  const { opening, pullX, pullY, swipe, flight } = values;
  const origin = getOriginCoordinates(card, WINDOW);
  const flown = flight.interpolate({
    inputRange: [0, 1],
    outputRange: [0, 1],
    extrapolate: 'clamp',
  });
  const aside = Animated.multiply(
    Animated.multiply(pullX, 0.8),
    through(pullY, [0, 0.5], [H, 1.2]),
  );
  const darkness = Animated.add(
    Animated.multiply(flown, through(flight, [0, 0.4], [1, 0])),
    Animated.multiply(
      Animated.subtract(1, flown),
      through(pullY, [0, 1], [100, 0.9], [0.8 * H, 0.2]),
    ),
  );
  return {
    screen: {
      transform: [
        { translateX: through(opening, [0, origin.x], [1, 0]) },
        { translateY: through(opening, [0, origin.y], [1, 0]) },
        { scale: through(opening, [0, origin.scale], [1, 1]) },
      ],
    },
    darkLayer: {
      opacity: through(swipe, [0, 1], [0.0001, 0], [W, 0]),
      transform: [{ scale: through(opening, [0, 0], [0.9999, 1], [1, 1]) }],
    },
    dark: { opacity: darkness },
    light: {
      opacity: through(swipe, [0, 0], [0.0001, 1], [0.4 * W, 0.45], [W, 0]),
      transform: [{ scale: through(swipe, [0, 0], [0.0001, 1], [W, 1]) }],
    },
    content: {
      opacity: through(pullY, [0, 1], [150, 0], [0.8 * H, 0]),
      transform: [
        { translateY: Animated.multiply(pullY, 0.9) },
        { translateX: aside },
        { scale: through(pullY, [0, 1], [H, 0.8]) },
      ],
    },
    pushed: { transform: [{ translateX: swipe }] },
    heldPicture: {
      opacity: through(pullY, [0, 0], [10, 1], [0.8 * H, 1]),
      transform: [
        { translateX: aside },
        { translateY: Animated.multiply(pullY, 0.8) },
        { scale: through(pullY, [0, 0], [0.0001, 1], [H, 0.5]) },
      ],
    },
    untilFlight: { transform: [{ scale: through(flight, [0, 1], [0.0001, 0], [1, 0]) }] },
    flyingPicture: {
      opacity: through(flight, [0, 0], [0.0001, 1], [1, 1]),
      transform: [
        { translateX: values.flightX },
        { translateY: values.flightY },
        { scale: values.flightScale },
      ],
    },
    veil: {
      opacity: through(swipe, [0, 0], [0.4 * W, 0.5], [0.8 * W, 1]),
      transform: [
        { scale: through(swipe, [0, 0], [0.0001, 1], [W, 1]) },
        {
          translateX: swipe.interpolate({
            inputRange: [0, W],
            outputRange: [0, W],
            extrapolate: 'clamp',
          }),
        },
      ],
    },
  };
}

/** The three ways back: the button, a pull down, and a swipe from the left edge. */
function useWaysBack(values: Values, card: RecipeCardMeasures, leave: () => void) {
  const { pullX, pullY, swipe, flight, flightX, flightY, flightScale } = values;
  const { list } = card;
  const place = useRef({
    isAtTop: true,
    isLeaving: false,
    drag: undefined as 'back' | 'down' | undefined,
  });
  const setCardOpacity = (opacity: number) => card.setItemOpacity?.(opacity);

  const goBack = () => {
    if (place.current.isLeaving) return;
    place.current.isLeaving = true;
    setCardOpacity(1);
    pullY.setValue(H);
    pullX.setValue(W);
    setTimeout(leave, LEAVE_AFTER_MS);
    list?.zoomOut(card);
  };

  const flyBack = (dx: number, dy: number) => {
    place.current.isLeaving = true;
    flightX.setValue(0.8 * dx);
    flightY.setValue(0.8 * dy);
    flightScale.setValue(getInterpolatedValue(dy, 0.0001, H, 1, 0.5));
    setTimeout(leave, LEAVE_AFTER_MS);
    setCardOpacity(0);
    list?.returnToPlace();
    const landing = getLanding(card, WINDOW);
    Animated.parallel([
      swingingSpring(flight, 1, 3),
      swingingSpring(flightX, landing.x, 3),
      swingingSpring(flightY, landing.y, 3),
      swingingSpring(flightScale, landing.scale, 3),
    ]).start();
  };

  const springBack = () => {
    Animated.parallel([swingingSpring(pullY, 0, 10), swingingSpring(pullX, 0, 10)]).start();
    setTimeout(() => setCardOpacity(1), SHOW_CARD_AGAIN_MS);
  };

  const slideOut = async () => {
    place.current.isLeaving = true;
    slide(swipe, W, SWIPE_MS).start();
    await list?.slideTo(0, SWIPE_MS);
    list?.rest();
    leave();
  };

  const slideBack = async () => {
    slide(swipe, 0, SWIPE_MS).start();
    await list?.slideTo(-W, SWIPE_MS);
    list?.rest();
  };

  const claim = useLatestCallback((_: unknown, finger: PanResponderGestureState) => {
    const { isAtTop, isLeaving } = place.current;
    const drag = isLeaving ? undefined : getDrag(finger, isAtTop, WINDOW);
    place.current.drag = drag;
    if (drag === 'back') {
      setCardOpacity(1);
      list?.rest();
      list?.setX(-W);
    }
    return !!drag;
  });

  const move = useLatestCallback((_: unknown, { dx, dy }: PanResponderGestureState) => {
    if (place.current.drag === 'back') {
      swipe.setValue(dx);
      list?.setX(dx - W);
      return;
    }
    setCardOpacity(0);
    pullY.setValue(dy);
    pullX.setValue(dx);
    list?.setScale(Math.abs(getInterpolatedValue(dy, 0, H / 2, 1.25, 1.1)));
    list?.setX(getInterpolatedValue(dx, 0, 0.8 * W, 5, -10));
  });

  const release = useLatestCallback((_: unknown, { dx, dy, vx }: PanResponderGestureState) => {
    if (place.current.drag === 'back')
      return closesBySwipe(dx, vx, WINDOW) ? slideOut() : slideBack();
    return closesByPull(dy, WINDOW) ? flyBack(dx, dy) : springBack();
  });

  const letGo = useLatestCallback(() =>
    place.current.drag === 'back' ? slideBack() : springBack(),
  );

  const [{ panHandlers }] = useState(() =>
    PanResponder.create({
      onMoveShouldSetPanResponder: claim,
      onPanResponderMove: move,
      onPanResponderRelease: release,
      onPanResponderTerminate: letGo,
    }),
  );
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (!place.current.isLeaving) place.current.isAtTop = nativeEvent.contentOffset.y <= AT_TOP;
  };
  return { goBack, onScroll, panHandlers };
}

type Recipe = ComponentType<RecipeScreen & WithRecipeTransition>;

function useZoom({ navigation, route }: RecipeScreen) {
  const { measures: card, recipe } = route.params;
  if (!card) throw new Error('A recipe can only grow out of a card that was measured');
  const [values] = useState(createValues);
  const [layers] = useState(() => createStyles(values, card));

  useEffect(() => {
    card.setItemOpacity?.(0);
    clampedSpring(values.opening, 1, 800).start();
    return () => {
      card.list?.returnToPlace();
      card.setItemOpacity?.(1);
    };
  }, [card, values]);

  const picture = (
    <RecipePicture borderRadius={20} height={W * getPictureRatio(card)} recipe={recipe} width={W} />
  );
  return { layers, picture, ...useWaysBack(values, card, navigation.goBack) };
}

/** On iPhones a recipe grows out of its card, and shrinks back into it when it is pulled down. */
export const withRecipeZoomNavigationAnimation = (Recipe: Recipe) =>
  function WithRecipeZoomNavigationAnimation(screen: RecipeScreen) {
    const { layers, picture, goBack, onScroll, panHandlers } = useZoom(screen);
    return (
      <Animated.View style={[styles.screen, layers.screen]}>
        <Animated.View style={layers.darkLayer}>
          <Animated.View style={[styles.layer, styles.dark, layers.dark]} />
        </Animated.View>
        <Animated.View style={[styles.layer, styles.light, layers.light]} />
        <Animated.View {...panHandlers} style={[styles.screen, layers.content]}>
          <Animated.View style={[styles.screen, layers.pushed]}>
            <Recipe {...screen} goBack={goBack} onScroll={onScroll} />
          </Animated.View>
        </Animated.View>
        <View pointerEvents="none" style={styles.pictures}>
          <Animated.View style={[styles.picture, layers.heldPicture]}>
            <Animated.View style={layers.untilFlight}>{picture}</Animated.View>
          </Animated.View>
          <Animated.View style={[styles.picture, layers.flyingPicture]}>{picture}</Animated.View>
        </View>
        <Animated.View pointerEvents="none" style={[styles.layer, styles.light, layers.veil]} />
      </Animated.View>
    );
  };

const styles = StyleSheet.create({
  screen: { flex: 1 },
  layer: { ...WINDOW, left: 0, position: 'absolute', top: 0 },
  dark: { backgroundColor: 'black' },
  light: { backgroundColor: 'white' },
  pictures: { left: 0, position: 'absolute', top: 0 },
  picture: { left: -4, position: 'absolute', top: 0 },
});
