import { type ReactNode, useState } from 'react';
import {
  Animated,
  Image,
  type ImageSourcePropType,
  PanResponder,
  StyleSheet,
  Text,
  TouchableOpacity,
  View,
} from 'react-native';
import { WARNING_RED } from '../../core/theme/colors';
import { ignoreClickAfterDrag } from '../../platform/clickAfterDrag';

const SWIPE_STARTS = 15;
const SWIPE_OPENS = -42;
const BUTTON_WIDTH = 60;

/** The row's place: follows the finger, then springs open or back. */
function createSwipe() {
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
    onPanResponderGrant: ignoreClickAfterDrag,
    onPanResponderMove: (_, { dx }) => {
      const start = isOpen ? openOffset : 0;
      offset.setValue(Math.min(start + travelBeforeClaim + dx, 0));
    },
    onPanResponderRelease: (_, { dx }) => settle(travelBeforeClaim + dx <= SWIPE_OPENS),
    onPanResponderTerminate: () => settle(isOpen),
  });

  return {
    offset,
    panHandlers,
    openMenu: () => settle(true),
    closeMenu: () => settle(false),
    setButtonCount: (count: number) => {
      openOffset = -BUTTON_WIDTH * count;
    },
  };
}

type Props = {
  /** Edit, or "MORE". */
  onButton1Pressed?: () => void;
  /** Delete. */
  onButton2Pressed?: () => void;
  /** One "MORE" button in place of edit and delete. */
  moreButton?: boolean;
  disabled?: boolean;
  children?: ReactNode;
};

/** A row that a swipe to the left slides aside, off the buttons behind it. */
export function SwipeableMenu({
  onButton1Pressed,
  onButton2Pressed,
  moreButton = false,
  disabled = false,
  children,
}: Props) {
  const [swipe] = useState(createSwipe);
  swipe.setButtonCount(moreButton ? 1 : 2);

  const renderButton = (
    label: string,
    onPress: (() => void) | undefined,
    place: object,
    icon?: ImageSourcePropType,
  ) => (
    <TouchableOpacity
      accessibilityLabel={label}
      accessibilityRole="button"
      onBlur={swipe.closeMenu}
      // Who comes by keyboard sees the button that has the focus.
      onFocus={swipe.openMenu}
      onPress={() => {
        swipe.closeMenu();
        onPress?.();
      }}
      style={[styles.button, place]}
    >
      {icon ? (
        <Image resizeMode="contain" source={icon} style={styles.icon} />
      ) : (
        <Text style={styles.more}>MORE</Text>
      )}
    </TouchableOpacity>
  );

  const row = (
    <Animated.View
      {...(disabled ? undefined : swipe.panHandlers)}
      style={[styles.row, { transform: [{ translateX: swipe.offset }] }]}
      testID="swiped-row"
    >
      {children}
    </Animated.View>
  );
  if (disabled) return <View style={styles.box}>{row}</View>;
  return (
    <View style={styles.box}>
      {moreButton ? (
        renderButton('More', onButton1Pressed, styles.moreButton)
      ) : (
        <>
          {renderButton(
            'Edit',
            onButton1Pressed,
            styles.edit,
            require('../../../assets/icons/edit.png'),
          )}
          {renderButton(
            'Delete',
            onButton2Pressed,
            styles.delete,
            require('../../../assets/icons/productOptions/trash.png'),
          )}
        </>
      )}
      {row}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { backgroundColor: 'white', overflow: 'hidden' },
  row: { backgroundColor: 'white', minHeight: 55, userSelect: 'none' },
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
  icon: { height: 25, tintColor: 'white', width: 25 },
  more: { color: 'white', fontFamily: 'Lato-Bold', fontSize: 12 },
});
