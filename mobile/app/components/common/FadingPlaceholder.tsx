import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

const FADING = {
  animationName: { from: { opacity: 1 }, to: { opacity: 0.4 } },
  animationDuration: 700,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
  backgroundColor: '#E4E7EC',
} as const;

/** Stands where content will be; `style` gives its size and corners. */
export const FadingPlaceholder = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <Animated.View style={[FADING, style]} testID="placeholder" />
);
