import { type ReactNode, useState } from 'react';
import {
  Animated,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { CONTROL_GRAY } from '../../core/theme/colors';
import { screen } from '../../platform/screen/screen';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import { useCloseOnBack } from './useCloseOnBack';
import { usePullDown } from './usePullDown';

// `ModalFrame` already keeps the panel above a smaller inset.
const HOME_INDICATOR = screen.bottomInset >= 30 ? screen.bottomInset : 0;

type Props = {
  /** Called after a tap above the panel, or when the user pulls the panel down. */
  onPressOutside?: () => void;
  /** Called by the back button and the Escape key, if they do something else than such a tap. */
  onBack?: () => void;
  children: ReactNode;
  /** Lets the content scroll when it is taller than the screen, as on a phone held sideways. */
  scrolls?: boolean;
  style?: StyleProp<ViewStyle>;
};

const HANDLE_HEIGHT = 20;

const doNothing = () => {};

/**
 * A white panel at the bottom of a modal. A tap on the rest of the screen closes it, unless
 * `onPressOutside` is missing.
 */
export function BottomPanel({ onPressOutside, onBack, children, scrolls, style }: Props) {
  useCloseOnBack(onBack ?? onPressOutside ?? doNothing);
  const pull = usePullDown(HANDLE_HEIGHT, onPressOutside);
  const [isScrolled, setScrolled] = useState(false);
  return (
    <View style={styles.screen}>
      <Pressable
        accessibilityLabel="Close"
        accessibilityRole="button"
        onPress={onPressOutside}
        style={styles.outside}
        tabIndex={-1}
        testID="outside"
      />
      <Animated.View {...pull} style={[styles.panel, style, pull?.style]}>
        {scrolls ? (
          <ScrollView
            bounces={false}
            keyboardShouldPersistTaps="handled"
            onScroll={({ nativeEvent }) => setScrolled(nativeEvent.contentOffset.y > 0)}
            scrollEventThrottle={16}
            style={styles.scrolled}
          >
            {children}
          </ScrollView>
        ) : (
          children
        )}
        {HOME_INDICATOR > 0 && <View style={styles.homeIndicator} />}
        {pull && isScrolled && <View pointerEvents="none" style={styles.behindHandle} />}
        {pull && (
          <View style={styles.handle}>
            <View style={styles.grip} />
          </View>
        )}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  outside: { ...screen.wholeWindow, cursor: 'auto' },
  panel: {
    alignSelf: 'center',
    backgroundColor: 'white',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    maxHeight: '100%',
    maxWidth: MAX_MOBILE_WIDTH,
    overflow: 'hidden',
    width: '100%',
  },
  scrolled: { flexGrow: 0 },
  // Otherwise the grip would lie on the text that is scrolled to the top.
  behindHandle: {
    backgroundColor: 'white',
    height: HANDLE_HEIGHT,
    left: 0,
    position: 'absolute',
    right: 0,
    top: 0,
  },
  handle: {
    alignItems: 'center',
    alignSelf: 'center',
    height: HANDLE_HEIGHT,
    paddingTop: 7,
    position: 'absolute',
    top: 0,
    userSelect: 'none',
    width: 120,
  },
  grip: { backgroundColor: CONTROL_GRAY, borderRadius: 2, height: 4, width: 36 },
  homeIndicator: { height: HOME_INDICATOR },
});
