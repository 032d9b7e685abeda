import { Image, StyleSheet, TouchableOpacity } from 'react-native';
import { countsEachPress } from '../../platform/controls/strayPresses';

type Props = {
  label: string;
  onPress: () => void;
  /** Positions the button over the parent's top right corner, instead of at the end of a row. */
  inCorner?: boolean;
};

/**
 * The green plus for something that hasn't been added yet. Further presses increase the quantity.
 */
export const RoundAddButton = ({ label, onPress, inCorner }: Props) => (
  <TouchableOpacity
    accessibilityLabel={label}
    accessibilityRole="button"
    activeOpacity={0.8}
    hitSlop={inCorner ? 10 : undefined}
    onPress={onPress}
    ref={countsEachPress}
    style={inCorner ? styles.corner : styles.button}
  >
    <Image
      source={require('../../../assets/icons/cart/plus-circle-add-to-cart-green.png')}
      style={styles.icon}
    />
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  button: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
  corner: { position: 'absolute', right: 0, top: 0 },
  icon: { height: 24, width: 24 },
});
