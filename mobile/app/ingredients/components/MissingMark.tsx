import { Image, StyleSheet, View } from 'react-native';
import { THEME_GREEN } from '../../core/theme/colors';

/** The ringed "+" before an ingredient that the household doesn't have. */
export const MissingMark = () => (
  <View style={styles.ring}>
    <Image source={require('../../../assets/icons/cart/bt-more.png')} style={styles.plus} />
  </View>
);

const styles = StyleSheet.create({
  ring: {
    alignItems: 'center',
    borderColor: THEME_GREEN,
    borderRadius: 15,
    borderWidth: 1.5,
    height: 30,
    justifyContent: 'center',
    width: 30,
  },
  plus: { height: 16, tintColor: THEME_GREEN, width: 16 },
});
