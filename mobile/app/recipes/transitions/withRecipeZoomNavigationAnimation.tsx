import { type ComponentType, useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { INITIAL_HEIGHT, INITIAL_WIDTH } from '../../components/hooks/useScreenWidth';
import { clampedSpring } from './animation';
import { RecipePicture } from './RecipePicture';
import { useWaysBack } from './useWaysBack';
import type { RecipeScreen, WithRecipeTransition } from './withRecipeNavigationAnimation';
import { getPictureRatio } from './zoomGeometry';
import { createStyles, createValues } from './zoomLayers';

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
    <RecipePicture
      borderRadius={20}
      height={INITIAL_WIDTH * getPictureRatio(card)}
      recipe={recipe}
      width={INITIAL_WIDTH}
    />
  );
  return { layers, picture, ...useWaysBack(values, card, navigation.goBack) };
}

/**
 * On iPhones, a recipe's screen grows out of its card, and shrinks back into it when the user pulls
 * it down.
 */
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
  layer: { height: INITIAL_HEIGHT, width: INITIAL_WIDTH, left: 0, position: 'absolute', top: 0 },
  dark: { backgroundColor: 'black' },
  light: { backgroundColor: 'white' },
  pictures: { left: 0, position: 'absolute', top: 0 },
  picture: { left: -4, position: 'absolute', top: 0 },
});
