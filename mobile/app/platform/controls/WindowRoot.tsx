import {
  type GestureResponderEvent,
  KeyboardAvoidingView,
  Platform,
  StatusBar,
  StyleSheet,
  TextInput,
  type ViewProps,
} from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaView } from 'react-native-safe-area-context';
import { beginPress, isSecondTap, isStray, rememberPress, rememberTap } from './strayPresses';

let isIgnored = false;

const pressedBy = ({ target }: GestureResponderEvent) =>
  typeof target === 'object' ? target : null;

const pressListeners = {
  onTouchEndCapture: (event: GestureResponderEvent) => {
    const { timestamp, pageX, pageY } = event.nativeEvent;
    rememberPress(timestamp);
    // A swipe ends elsewhere, so the next one from the same place isn't taken for a second tap.
    if (!isIgnored) rememberTap(pressedBy(event), { at: timestamp, x: pageX, y: pageY });
  },
  // Whoever takes a touch here keeps it from all views inside. Lists still scroll.
  onStartShouldSetResponderCapture(event: GestureResponderEvent) {
    const { timestamp, pageX, pageY } = event.nativeEvent;
    beginPress(timestamp);
    const pressed = pressedBy(event);
    // A double tap selects a word where the user types.
    const selectsText = !!pressed && pressed === TextInput.State.currentlyFocusedInput();
    const tap = { at: timestamp, x: pageX, y: pageY };
    isIgnored = isStray(pressed, timestamp) || (!selectsText && isSecondTap(pressed, tap));
    return isIgnored;
  },
};

/**
 * Contains the whole application. Android draws its navigation bar and keyboard over the window, so
 * the content is kept above both.
 */
export const WindowRoot = ({ children, ...view }: ViewProps) => (
  <GestureHandlerRootView {...pressListeners} {...view}>
    <StatusBar barStyle="dark-content" />
    {Platform.OS === 'android' ? (
      <SafeAreaView edges={['bottom']} style={styles.room}>
        <KeyboardAvoidingView behavior="padding" style={styles.room}>
          {children}
        </KeyboardAvoidingView>
      </SafeAreaView>
    ) : (
      children
    )}
  </GestureHandlerRootView>
);

const styles = StyleSheet.create({ room: { backgroundColor: 'white', flex: 1 } });
