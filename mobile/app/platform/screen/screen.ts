import { Dimensions, Platform, StyleSheet, type ViewStyle } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { Screen } from './screen.types';

const isAndroid = Platform.OS === 'android';
const bottomInset = initialWindowMetrics?.insets.bottom ?? 0;

// Android's window height may exclude the system bars, but the application also reaches under the
// upper one.
const startHeight = isAndroid
  ? Dimensions.get('screen').height - bottomInset
  : Dimensions.get('window').height;

export const screen: Screen = {
  scalingWindow: Dimensions.get('window'),
  measureLayout: () => {
    const { width } = Dimensions.get('window');
    return { width, height: startHeight, fullWidth: width };
  },
  onWindowChange: listener => {
    const subscription = Dimensions.addEventListener('change', listener);
    return () => subscription.remove();
  },
  frame: {},
  clip: {},
  wholeWindow: StyleSheet.absoluteFill as ViewStyle,
  startMetrics: initialWindowMetrics,
  bottomInset: isAndroid ? 0 : bottomInset,
};
