import { Animated } from 'react-native';
import { INITIAL_HEIGHT, INITIAL_WIDTH } from '../../components/hooks/useScreenWidth';
import type { RecipeCardMeasures } from '../../core/navigation/routeParams';
import { through } from './animation';
import { getOriginCoordinates } from './zoomGeometry';

const W = INITIAL_WIDTH;
const H = INITIAL_HEIGHT;

export const createValues = () => ({
  /** Runs from 0 (the card) to 1 (the whole window). */
  opening: new Animated.Value(0),
  /** How far the finger has pulled the screen. */
  pullX: new Animated.Value(0),
  pullY: new Animated.Value(0),
  /** How far the finger has pushed the screen to the right. */
  swipe: new Animated.Value(0),
  /** The picture's way from the finger back to its card. */
  flight: new Animated.Value(0),
  flightX: new Animated.Value(0),
  flightY: new Animated.Value(0),
  flightScale: new Animated.Value(0),
});
export type ZoomValues = ReturnType<typeof createValues>;

/** Returns the animated styles of the screen's layers. */
export function createStyles(values: ZoomValues, card: RecipeCardMeasures) {
  const { opening, pullX, pullY, swipe, flight } = values;
  const origin = getOriginCoordinates(card, { width: W, height: H });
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
