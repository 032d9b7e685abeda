import { Image, type StyleProp, StyleSheet, TouchableOpacity, type ViewStyle } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';

type Props = { onPress: () => void; label?: string; style?: StyleProp<ViewStyle> };

/** The cross in the corner of a sheet or a card. */
export const CloseButton = ({ onPress, label = 'Close', style }: Props) => (
  <TouchableOpacity
    accessibilityLabel={label}
    accessibilityRole="button"
    hitSlop={12}
    onPress={onPress}
    style={style}
  >
    <Image source={require('../../../assets/icons/close.png')} style={styles.icon} />
  </TouchableOpacity>
);

const styles = StyleSheet.create({ icon: { height: 24, tintColor: TEXT_DARK, width: 24 } });
