import { Animated, Image, Pressable, StyleSheet } from 'react-native';
import { ShowcaseElement } from '../../components/tours/ShowcaseElement';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { createTransition, Moving } from '../../platform/controls/movement';
import { RecipeContextMenuAction } from '../contextMenuActions';
import { BUTTON_SIZE } from '../contextMenuPlaces';
import type { MenuButton } from './useMenuHighlight';

type Props = {
  button: MenuButton;
  isArmed: boolean;
  /** Runs from 0 to 1 while the menu closes. */
  leaving: Animated.Value;
  onPress: () => void;
  /** Called when the mouse or the keyboard focus enters or leaves the button. */
  onHighlight?: (isOn: boolean) => void;
};

const limitLean = (value: Animated.Value) =>
  value.interpolate({ inputRange: [-70, 70], outputRange: [-20, 20], extrapolate: 'clamp' });

function getTransform({ place, movement }: MenuButton, leaving: Animated.Value) {
  const { spread, lean, distance } = movement;
  const leansTo = { x: place.leans !== 'upAndDown', y: place.leans !== 'sideways' };
  return [
    { translateX: leansTo.x ? Animated.add(spread.x, limitLean(lean.x)) : spread.x },
    { translateY: leansTo.y ? Animated.add(spread.y, limitLean(lean.y)) : spread.y },
    {
      scale: distance.interpolate({
        inputRange: [0, 70],
        outputRange: [1.1, 1],
        extrapolate: 'clamp',
      }),
    },
    { scale: leaving.interpolate({ inputRange: [0, 1], outputRange: [1, 0.3] }) },
  ];
}

/** A button of the recipe card's menu. It is green while it is selected. */
export function ContextMenuButton({ button, isArmed, leaving, onPress, onHighlight }: Props) {
  const { name, source, style } = RecipeContextMenuAction[button.type];
  return (
    <Animated.View
      style={[
        styles.place,
        { left: button.place.x, top: button.place.y, transform: getTransform(button, leaving) },
      ]}
    >
      <Pressable
        accessibilityLabel={name.replace('\n', ' ')}
        accessibilityRole="menuitem"
        onBlur={() => onHighlight?.(false)}
        onFocus={() => onHighlight?.(true)}
        onHoverIn={() => onHighlight?.(true)}
        onHoverOut={() => onHighlight?.(false)}
        onPress={onPress}
        style={[styles.disc, SOLID]}
      >
        <Image resizeMode="contain" source={source} style={[style, { tintColor: TEXT_DARK }]} />
        <Moving.View style={[styles.disc, styles.armed, FADE, { opacity: isArmed ? 1 : 0 }]}>
          <ShowcaseElement
            disabled={button.type !== 'addToShoppingList'}
            hOffset={70}
            id="RECIPE_CARD_BUTTONS"
            measureDelay={1200}
            tooltipOffsetYTargetBelow={110}
            tooltipPointerOffsetX={-50}
            tooltipText="Slide to select an action, like adding the recipe to your shopping list."
            wOffset={70}
            xOffset={10}
            yOffset={50}
          >
            <Image resizeMode="contain" source={source} style={[style, { tintColor: 'white' }]} />
          </ShowcaseElement>
        </Moving.View>
      </Pressable>
    </Animated.View>
  );
}

/**
 * In a browser, React Native Web makes pressable elements lighter under the mouse; this one keeps
 * its colour.
 */
const SOLID = { opacity: 1 };
const FADE = createTransition(['opacity'], 200);

const styles = StyleSheet.create({
  place: { position: 'absolute' },
  disc: {
    alignItems: 'center',
    backgroundColor: 'white',
    borderRadius: BUTTON_SIZE / 2,
    boxShadow: '0 3px 3px rgba(0, 0, 0, 0.4)',
    height: BUTTON_SIZE,
    justifyContent: 'center',
    width: BUTTON_SIZE,
  },
  armed: { backgroundColor: THEME_GREEN, boxShadow: 'none', position: 'absolute' },
});
