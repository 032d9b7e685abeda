import type { ReactNode } from 'react';
import {
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { screen } from '../../platform/screen/screen';
import { MAX_MOBILE_WIDTH } from '../../platform/screen/screenLimits';
import { useCloseOnBack } from './useCloseOnBack';

// `ModalFrame` already keeps the panel above a smaller inset.
const HOME_INDICATOR = screen.bottomInset >= 30 ? screen.bottomInset : 0;

type Props = {
  /** Called after a tap above the panel. */
  onPressOutside: () => void;
  /** Called by the back button and the Escape key, if they do something else than such a tap. */
  onBack?: () => void;
  children: ReactNode;
  /** Lets the content scroll when it is taller than the screen, as on a phone held sideways. */
  scrolls?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A white panel at the bottom of a modal. A tap on the rest of the screen closes it. */
export function BottomPanel({ onPressOutside, onBack, children, scrolls, style }: Props) {
  useCloseOnBack(onBack ?? onPressOutside);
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
      <View style={[styles.panel, style]}>
        {scrolls ? (
          <ScrollView bounces={false} keyboardShouldPersistTaps="handled" style={styles.scrolled}>
            {children}
          </ScrollView>
        ) : (
          children
        )}
        {HOME_INDICATOR > 0 && <View style={styles.homeIndicator} />}
      </View>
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
  homeIndicator: { height: HOME_INDICATOR },
});
