import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { createMovement, Moving } from '../../platform/controls/movement';

const FADING = createMovement({
  frames: { from: { opacity: 1 }, to: { opacity: 0.4 } },
  durationMs: 700,
  repeats: 'backAndForth',
  timing: 'ease-in-out',
});

/** A fading box in place of content that is still loading; `style` gives its size and corners. */
export const FadingPlaceholder = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <Moving.View style={[styles.ground, FADING, style]} testID="placeholder" />
);

const styles = StyleSheet.create({ ground: { backgroundColor: '#E4E7EC' } });
