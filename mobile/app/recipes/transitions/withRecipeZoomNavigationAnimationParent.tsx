import { type ComponentType, type ReactNode, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import {
  INITIAL_HEIGHT,
  INITIAL_IS_WIDE_SCREEN,
  INITIAL_WIDTH,
} from '../../components/hooks/useScreenWidth';
import type { ListZoom } from '../../core/navigation/routeParams';
import { PLATFORM_STYLES } from '../../platform/screen/platformStyles';
import { ListZoomContext } from '../listZoom';
import { clampedSpring, slide, through } from './animation';
import { getZoomInCoordinates } from './zoomGeometry';

const WINDOW = { width: INITIAL_WIDTH, height: INITIAL_HEIGHT };
const ZOOM_IN = 1100;
const ZOOM_OUT = 1500;
const RETURN = { scale: 900, place: 1100 };

function createZoom() {
  const shade = new Animated.Value(0);
  const scale = new Animated.Value(1);
  const x = new Animated.Value(0);
  const y = new Animated.Value(0);

  const place = (to: { scale: number; x: number; y: number }) => {
    scale.setValue(to.scale);
    x.setValue(to.x);
    y.setValue(to.y);
  };
  const rest = () => {
    place({ scale: 1, x: 0, y: 0 });
    shade.setValue(0);
  };
  const spring = (to: { scale: number; x: number; y: number; shade: number }, stiffness: number) =>
    Animated.parallel([
      clampedSpring(scale, to.scale, stiffness),
      clampedSpring(x, to.x, stiffness),
      clampedSpring(y, to.y, stiffness),
      clampedSpring(shade, to.shade, stiffness),
    ]);

  const zoom: ListZoom = {
    // When the recipe covers the list, the list returns to its normal position.
    zoomIn: card =>
      spring({ ...getZoomInCoordinates(card, WINDOW), shade: 1 }, ZOOM_IN).start(rest),
    zoomOut: card => {
      place(getZoomInCoordinates(card, WINDOW));
      spring({ scale: 1, x: 0, y: 0, shade: 0 }, ZOOM_OUT).start();
    },
    rest,
    returnToPlace: () =>
      Animated.parallel([
        clampedSpring(scale, 1, RETURN.scale),
        clampedSpring(x, 0, RETURN.place),
        clampedSpring(y, 0, RETURN.place),
      ]).start(),
    setScale: to => scale.setValue(to),
    setX: to => x.setValue(to),
    slideTo: (to, durationMs) =>
      new Promise(resolve => {
        slide(x, to, durationMs).start(() => resolve());
      }),
  };
  const listStyle = { transform: [{ scale }, { translateX: x }, { translateY: y }] };
  const shadeStyle = {
    opacity: through(shade, [0, 0], [0.8, 0.2], [1, 0.5]),
    // An invisible shade would still catch touches, so it is scaled down to almost nothing.
    transform: [{ scale: through(shade, [0, 0], [0.0001, 1], [1, 1]) }],
  };
  return { zoom, listStyle, shadeStyle };
}

function ZoomingList({ children }: { children: ReactNode }) {
  const [{ zoom, listStyle, shadeStyle }] = useState(createZoom);
  return (
    <ListZoomContext value={zoom}>
      <Animated.View style={[styles.list, listStyle]}>
        {children}
        <Animated.View style={[styles.shade, WINDOW, shadeStyle]} />
      </Animated.View>
    </ListZoomContext>
  );
}

/** On iPhones, the recipe cards on this screen grow into the recipe's screen. */
export const withRecipeZoomNavigationAnimationParent = <Props extends object>(
  Screen: ComponentType<Props>,
): ComponentType<Props> =>
  !PLATFORM_STYLES.zoomsIntoRecipes || INITIAL_IS_WIDE_SCREEN
    ? Screen
    : props => (
        <ZoomingList>
          <Screen {...props} />
        </ZoomingList>
      );

const styles = StyleSheet.create({
  list: { flex: 1 },
  shade: { backgroundColor: 'black', left: 0, position: 'absolute', top: 0 },
});
