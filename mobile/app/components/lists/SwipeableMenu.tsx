import { memo, type ReactNode, useDeferredValue, useEffect, useState } from 'react';
import {
  Animated,
  Image,
  type ImageSourcePropType,
  PanResponder,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { WARNING_RED } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';
import { ignoreClickAfterDrag } from '../../platform/controls/clickAfterDrag';

const SWIPE_STARTS = 15;
const SWIPE_OPENS = -42;
const BUTTON_WIDTH = 60;

type Props = {
  /** What the row shows, for the labels of its buttons. */
  name: string;
  /** Called by the button "Edit" or "MORE". */
  onButton1Pressed?: () => void;
  /** Called by the button "Delete". */
  onButton2Pressed?: () => void;
  /** Shows a single "MORE" button instead of "Edit" and "Delete". */
  moreButton?: boolean;
  disabled?: boolean;
  children?: ReactNode;
};

/**
 * The row's position, which follows the finger and then springs open or back. `onUncover` is called
 * when the buttons come into sight.
 */
function createSwipe(onUncover: () => void) {
  const offset = new Animated.Value(0);
  let openOffset = 0;
  let isOpen = false;
  let travelBeforeClaim = 0;

  const settle = (opens: boolean) => {
    isOpen = opens;
    Animated.spring(offset, {
      toValue: opens ? openOffset : 0,
      speed: 9,
      bounciness: 10,
      useNativeDriver: true,
    }).start();
  };

  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dx }) => {
      travelBeforeClaim = dx;
      return Math.abs(dx) >= SWIPE_STARTS;
    },
    onPanResponderGrant: () => {
      onUncover();
      ignoreClickAfterDrag();
    },
    onPanResponderMove: (_, { dx }) => {
      const start = isOpen ? openOffset : 0;
      offset.setValue(Math.min(start + travelBeforeClaim + dx, 0));
    },
    onPanResponderRelease: (_, { dx }) => settle(travelBeforeClaim + dx <= SWIPE_OPENS),
    onPanResponderTerminate: () => settle(isOpen),
  });

  return {
    panHandlers,
    rowStyle: [styles.row, { transform: [{ translateX: offset }] }],
    // The buttons are transparent while the row is closed: a thin coloured line would show at its
    // edge where the row ends between two pixels.
    buttonsStyle: [
      StyleSheet.absoluteFill,
      {
        opacity: offset.interpolate({
          inputRange: [-1, 0],
          outputRange: [1, 0],
          extrapolate: 'clamp',
        }),
      },
    ],
    callbacks: {} as Pick<Props, 'onButton1Pressed' | 'onButton2Pressed'>,
    openMenu: () => {
      onUncover();
      settle(true);
    },
    closeMenu: () => settle(false),
    setButtonCount: (count: number) => {
      openOffset = -BUTTON_WIDTH * count;
    },
  };
}

type Swipe = ReturnType<typeof createSwipe>;

type ButtonProps = {
  swipe: Swipe;
  label: string;
  /** The prop that the button calls. */
  action: 'onButton1Pressed' | 'onButton2Pressed';
  place: StyleProp<ViewStyle>;
  children: ReactNode;
};

const MenuButton = ({ swipe, label, action, place, children }: ButtonProps) => (
  <Pressable
    accessibilityLabel={label}
    accessibilityRole="button"
    onBlur={swipe.closeMenu}
    // A keyboard user must see the focused button, so focus opens the menu.
    onFocus={swipe.openMenu}
    onPress={() => {
      swipe.closeMenu();
      swipe.callbacks[action]?.();
    }}
    style={[styles.button, place]}
  >
    {children}
  </Pressable>
);

const Icon = ({ source }: { source: ImageSourcePropType }) => (
  <Image resizeMode="contain" source={source} style={styles.icon} tintColor="white" />
);

type ButtonsProps = { name: string; swipe: Swipe; moreButton: boolean; hasIcons: boolean };

/** Memoized, because lists render their rows far more often than anybody opens the menu. */
const MenuButtons = memo(({ name, swipe, moreButton, hasIcons }: ButtonsProps) => (
  <Animated.View style={swipe.buttonsStyle}>
    {moreButton ? (
      <MenuButton
        action="onButton1Pressed"
        label={`More, ${name}`}
        place={styles.moreButton}
        swipe={swipe}
      >
        <Text style={styles.more}>MORE</Text>
      </MenuButton>
    ) : (
      <>
        <MenuButton
          action="onButton1Pressed"
          label={`Edit ${name}`}
          place={styles.edit}
          swipe={swipe}
        >
          {hasIcons && <Icon source={require('../../../assets/icons/edit.png')} />}
        </MenuButton>
        <MenuButton
          action="onButton2Pressed"
          label={`Delete ${name}`}
          place={styles.delete}
          swipe={swipe}
        >
          {hasIcons && <Icon source={require('../../../assets/icons/productOptions/trash.png')} />}
        </MenuButton>
      </>
    )}
  </Animated.View>
));

/** A row that the user swipes to the left to see the buttons behind it. */
export function SwipeableMenu({
  name,
  onButton1Pressed,
  onButton2Pressed,
  moreButton = false,
  disabled = false,
  children,
}: Props) {
  // Two icons take as long to render as the rest of the row, and few menus are ever opened.
  const [hasIcons, setHasIcons] = useState(false);
  const [swipe] = useState(() => createSwipe(() => setHasIcons(true)));
  // The buttons are hidden at first, so the row needn't wait for them.
  const hasButtons = useDeferredValue(!disabled, false);
  useEffect(() => {
    swipe.callbacks = { onButton1Pressed, onButton2Pressed };
    swipe.setButtonCount(moreButton ? 1 : 2);
  });
  return (
    <View style={styles.box}>
      <Animated.View
        {...(disabled ? undefined : swipe.panHandlers)}
        style={swipe.rowStyle}
        testID="swiped-row"
      >
        {children}
      </Animated.View>
      {hasButtons && (
        <MenuButtons hasIcons={hasIcons} moreButton={moreButton} name={name} swipe={swipe} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { backgroundColor: 'white', overflow: 'hidden' },
  // The row covers its buttons, which follow it for screen readers and the Tab key.
  row: { backgroundColor: 'white', minHeight: 55, userSelect: 'none', zIndex: 1 },
  button: {
    alignItems: 'center',
    height: 55,
    justifyContent: 'center',
    position: 'absolute',
    top: 0,
    width: BUTTON_WIDTH,
  },
  edit: { backgroundColor: '#7B8FA8', right: BUTTON_WIDTH },
  delete: { backgroundColor: WARNING_RED, right: 0 },
  moreButton: { backgroundColor: '#475467', right: 0 },
  icon: { height: 25, width: 25 },
  more: TEXTS.mark,
});
