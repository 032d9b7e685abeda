import {
  KeyboardAvoidingView,
  Platform,
  StatusBar,
  StyleSheet,
  type ViewProps,
} from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaView } from 'react-native-safe-area-context';

/**
 * Contains the whole application. Android draws its navigation bar and keyboard over the window, so
 * the content is kept above both.
 */
export const WindowRoot = ({ children, ...view }: ViewProps) => (
  <GestureHandlerRootView {...view}>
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
