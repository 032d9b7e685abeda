import type { StackCardStyleInterpolator, StackNavigationOptions } from '@react-navigation/stack';
import { Animated } from 'react-native';
import type { RecipeCardMeasures, ShellParams } from '../core/navigation/routeParams';
import { PLATFORM_STYLES } from '../platform/screen/platformStyles';

type TransitionSpec = NonNullable<StackNavigationOptions['transitionSpec']>['open'];

const AT_ONCE: TransitionSpec = { animation: 'timing', config: { duration: 0 } };

const SLIDE_OUT: TransitionSpec = {
  animation: 'spring',
  config: {
    stiffness: 1000,
    damping: 500,
    mass: 3,
    overshootClamping: true,
    restDisplacementThreshold: 10,
    restSpeedThreshold: 10,
  },
};

const ZOOM_IN: TransitionSpec = {
  animation: 'spring',
  config: {
    stiffness: 1500,
    damping: 500,
    mass: 3,
    overshootClamping: true,
    restDisplacementThreshold: 0.01,
    restSpeedThreshold: 0.01,
  },
};

const stayInPlace: StackCardStyleInterpolator = () => ({});

const slideOverThePrevious: StackCardStyleInterpolator = ({
  current: { progress },
  inverted,
  layouts: { screen },
}) => {
  const follow = (from: number, to: number) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [from, to], extrapolate: 'clamp' });
  return {
    cardStyle: {
      transform: [{ translateX: Animated.multiply(follow(screen.width, 0), inverted) }],
    },
    overlayStyle: { opacity: follow(0, 0.07) },
    shadowStyle: { shadowOpacity: follow(0, 0.3) },
  };
};

export const atOnce: StackNavigationOptions = {
  cardStyleInterpolator: stayInPlace,
  transitionSpec: { open: AT_ONCE, close: AT_ONCE },
  gestureEnabled: false,
};

// The recipe screen animates its zoom from the pressed card itself. This transition only lasts as
// long as that does.
const zoomFromCard: StackNavigationOptions = {
  cardStyleInterpolator: stayInPlace,
  transitionSpec: { open: ZOOM_IN, close: AT_ONCE },
  gestureEnabled: false,
};

const openAtOnceSlideOut: StackNavigationOptions = {
  cardOverlayEnabled: true,
  cardStyleInterpolator: slideOverThePrevious,
  transitionSpec: { open: AT_ONCE, close: SLIDE_OUT },
};

type Route = { name: string; params?: object };

const transitionOf = (name: string, params: ShellParams & { measures?: RecipeCardMeasures }) => {
  if (PLATFORM_STYLES.hasOwnCardTransitions) {
    if (name === 'RecipeContainer') {
      const transition = params.measures?.zoomInTransition ? zoomFromCard : openAtOnceSlideOut;
      // The list has to be visible when the recipe's picture returns to its card.
      return { ...transition, detachPreviousScreen: false };
    }
    if (name.startsWith('Create') || params.skipOpenAnimation === true) return openAtOnceSlideOut;
  }
  return params.skipAnimation === true ? atOnce : undefined;
};

/**
 * Without this, a screen in a phone's browser grows with its content, and its lists can't scroll.
 */
export const BOUNDED_CARD = { flex: 1 };

/**
 * Each navigation reads the options again. If a style were a new object, all open
 * screens would render again.
 */
const CARD: StackNavigationOptions = {
  headerShown: false,
  cardStyle: { ...BOUNDED_CARD, backgroundColor: 'transparent' },
};

/** The options for every screen of the signed-in application. */
export const customNavigationOptions = ({ route }: { route: Route }): StackNavigationOptions => ({
  ...CARD,
  ...transitionOf(route.name, route.params ?? {}),
});
