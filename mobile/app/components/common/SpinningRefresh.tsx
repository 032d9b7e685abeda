import { memo } from 'react';
import { type ColorValue, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

type Props = {
  spinning?: boolean;
  color?: ColorValue;
};

const SPINNING = {
  animationName: {
    from: { transform: [{ rotate: '0deg' }] },
    to: { transform: [{ rotate: '360deg' }] },
  },
  animationDuration: 1500,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
} as const;

/** Drawn once: a caller whose `spinning` or `color` changes gives it another `key`. */
export const SpinningRefresh = memo(
  ({ spinning = true, color }: Props) => (
    <Animated.Image
      resizeMode="contain"
      source={require('../../../assets/icons/refresh.png')}
      style={[styles.icon, { tintColor: color }, spinning && SPINNING]}
    />
  ),
  () => true,
);

const styles = StyleSheet.create({ icon: { height: 25, width: 25 } });
