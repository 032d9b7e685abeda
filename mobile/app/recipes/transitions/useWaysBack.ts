import { useRef, useState } from 'react';
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  PanResponder,
  type PanResponderGestureState,
} from 'react-native';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { INITIAL_HEIGHT, INITIAL_WIDTH } from '../../components/hooks/useScreenWidth';
import type { RecipeCardMeasures } from '../../core/navigation/routeParams';
import { slide, swingingSpring } from './animation';
import {
  closesByPull,
  closesBySwipe,
  getDrag,
  getInterpolatedValue,
  getLanding,
} from './zoomGeometry';
import type { ZoomValues } from './zoomLayers';

const WINDOW = { width: INITIAL_WIDTH, height: INITIAL_HEIGHT };
const W = INITIAL_WIDTH;
const H = INITIAL_HEIGHT;
const AT_TOP = 10;
const LEAVE_AFTER_MS = 530;
const SHOW_CARD_AGAIN_MS = 200;
const SWIPE_MS = 120;

/** The animations after a press or a drag. Three of them leave the screen, and two return to it. */
function createMovements(values: ZoomValues, card: RecipeCardMeasures, leave: () => void) {
  const { pullX, pullY, swipe, flight, flightX, flightY, flightScale } = values;
  const { list } = card;
  const setCardOpacity = (opacity: number) => card.setItemOpacity?.(opacity);
  return {
    shrink() {
      setCardOpacity(1);
      pullY.setValue(H);
      pullX.setValue(W);
      setTimeout(leave, LEAVE_AFTER_MS);
      list?.zoomOut(card);
    },
    flyBack(dx: number, dy: number) {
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
    },
    async slideOut() {
      slide(swipe, W, SWIPE_MS).start();
      await list?.slideTo(0, SWIPE_MS);
      list?.rest();
      leave();
    },
    springBack() {
      Animated.parallel([swingingSpring(pullY, 0, 10), swingingSpring(pullX, 0, 10)]).start();
      setTimeout(() => setCardOpacity(1), SHOW_CARD_AGAIN_MS);
    },
    async slideBack() {
      slide(swipe, 0, SWIPE_MS).start();
      await list?.slideTo(-W, SWIPE_MS);
      list?.rest();
    },
  };
}

/**
 * Handles the three ways to leave the screen: the back button, pulling it down, and swiping from
 * the left edge.
 */
export function useWaysBack(values: ZoomValues, card: RecipeCardMeasures, leave: () => void) {
  const { list } = card;
  const movements = createMovements(values, card, leave);
  const place = useRef({
    isAtTop: true,
    isLeaving: false,
    drag: undefined as 'back' | 'down' | undefined,
  });

  const goBack = () => {
    if (place.current.isLeaving) return;
    place.current.isLeaving = true;
    movements.shrink();
  };

  const claim = useLatestCallback((_: unknown, finger: PanResponderGestureState) => {
    const { isAtTop, isLeaving } = place.current;
    const drag = isLeaving ? undefined : getDrag(finger, isAtTop, WINDOW);
    place.current.drag = drag;
    if (drag === 'back') {
      card.setItemOpacity?.(1);
      list?.rest();
      list?.setX(-W);
    }
    return !!drag;
  });

  const move = useLatestCallback((_: unknown, { dx, dy }: PanResponderGestureState) => {
    if (place.current.drag === 'back') {
      values.swipe.setValue(dx);
      list?.setX(dx - W);
      return;
    }
    card.setItemOpacity?.(0);
    values.pullY.setValue(dy);
    values.pullX.setValue(dx);
    list?.setScale(Math.abs(getInterpolatedValue(dy, 0, H / 2, 1.25, 1.1)));
    list?.setX(getInterpolatedValue(dx, 0, 0.8 * W, 5, -10));
  });

  const release = useLatestCallback((_: unknown, { dx, dy, vx }: PanResponderGestureState) => {
    const isSwipe = place.current.drag === 'back';
    const closes = isSwipe ? closesBySwipe(dx, vx, WINDOW) : closesByPull(dy, WINDOW);
    if (!closes) return isSwipe ? movements.slideBack() : movements.springBack();
    place.current.isLeaving = true;
    return isSwipe ? movements.slideOut() : movements.flyBack(dx, dy);
  });

  const letGo = useLatestCallback(() =>
    place.current.drag === 'back' ? movements.slideBack() : movements.springBack(),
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
