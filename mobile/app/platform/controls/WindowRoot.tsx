import {
  type GestureResponderEvent,
  KeyboardAvoidingView,
  Platform,
  StatusBar,
  StyleSheet,
  type ViewProps,
} from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaView } from 'react-native-safe-area-context';
import { beginPress, isStray, rememberPress } from './strayPresses';

const pressListeners = {
  onTouchEndCapture: ({ nativeEvent }: GestureResponderEvent) =>
    rememberPress(nativeEvent.timestamp),
  // Whoever takes a touch here keeps it from all views inside. Lists still scroll.
  onStartShouldSetResponderCapture({ target, nativeEvent }: GestureResponderEvent) {
    beginPress(nativeEvent.timestamp);
    return isStray(typeof target === 'object' ? target : null, nativeEvent.timestamp);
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
