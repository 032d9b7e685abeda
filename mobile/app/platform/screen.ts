import { Dimensions, Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { Screen } from './screen.types';

// Android's window may leave out the system bars, which the application draws under.
const startHeight = Dimensions.get(Platform.OS === 'android' ? 'screen' : 'window').height;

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
  bottomInset: initialWindowMetrics?.insets.bottom ?? 0,
};
