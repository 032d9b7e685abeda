import { Image, StyleSheet, TouchableOpacity } from 'react-native';

type Props = { label: string; onPress: () => void };

/** The green plus at the end of a row that isn't on the list. */
export const RoundAddButton = ({ label, onPress }: Props) => (
  <TouchableOpacity
    accessibilityLabel={label}
    accessibilityRole="button"
    onPress={onPress}
    style={styles.button}
  >
    <Image
      source={require('../../../assets/icons/cart/plus-circle-add-to-cart-green.png')}
      style={styles.icon}
    />
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  button: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
  icon: { height: 24, width: 24 },
});
