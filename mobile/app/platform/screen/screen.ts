import { Dimensions, Platform, StyleSheet, type ViewStyle } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { Screen } from './screen.types';

const isAndroid = Platform.OS === 'android';
const { top: topInset = 0, bottom: bottomInset = 0 } = initialWindowMetrics?.insets ?? {};

/**
 * The application reaches under the system's bars, but at the start Android may report its window
 * without them. A window that is even lower shares the screen with another application.
 */
function layoutHeight() {
  const { height } = Dimensions.get('window');
  if (!isAndroid) return height;
  const whole = Dimensions.get('screen').height;
  return (whole - height <= topInset + bottomInset ? whole : height) - bottomInset;
}

export const screen: Screen = {
  scalingWindow: Dimensions.get('window'),
  measureLayout: () => {
    const { width } = Dimensions.get('window');
    return { width, height: layoutHeight(), fullWidth: width };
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
