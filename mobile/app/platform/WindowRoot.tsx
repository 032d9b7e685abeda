import { KeyboardAvoidingView, Platform, StyleSheet, type ViewProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaView } from 'react-native-safe-area-context';

/**
 * Holds all that is drawn. Android puts its navigation bar and its keyboard over the application,
 * whose layouts end above both.
 */
export const WindowRoot = ({ children, ...view }: ViewProps) => (
  <GestureHandlerRootView {...view}>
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
