import { memo } from 'react';
import { type ColorValue, StyleSheet } from 'react-native';
import { createMovement, Moving } from '../../platform/controls/movement';

type Props = {
  spinning?: boolean;
  color?: ColorValue;
};

const SPINNING = createMovement({
  frames: {
    from: { transform: [{ rotate: '0deg' }] },
    to: { transform: [{ rotate: '360deg' }] },
  },
  durationMs: 1500,
  repeats: 'fromStart',
});

/** Renders only once, so it needs another `key` when `spinning` or `color` changes. */
export const SpinningRefresh = memo(
  ({ spinning = true, color }: Props) => (
    <Moving.Image
      resizeMode="contain"
      source={require('../../../assets/icons/refresh.png')}
      style={[styles.icon, { tintColor: color }, spinning && SPINNING]}
    />
  ),
  () => true,
);

const styles = StyleSheet.create({ icon: { height: 25, width: 25 } });
