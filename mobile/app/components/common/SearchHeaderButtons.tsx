import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, TouchableOpacity, View } from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';

type Props = { label: string; icon: ImageSourcePropType; size: number; onPress: () => void };

/** The buttons beside a search field, for the `rightButtons` of a `SearchHeader`. */
export const SearchHeaderButtons = ({ children }: { children: ReactNode }) => (
  <View style={styles.buttons}>{children}</View>
);

export const SearchHeaderButton = ({ label, icon, size, onPress }: Props) => (
  <TouchableOpacity
    accessibilityLabel={label}
    accessibilityRole="button"
    onPress={onPress}
    style={styles.button}
  >
    <Image source={icon} style={{ height: size, width: size }} tintColor={TEXT_DARK} />
  </TouchableOpacity>
);

export const ScannerButton = ({ onPress }: Pick<Props, 'onPress'>) => (
  <SearchHeaderButton
    icon={require('../../../assets/icons/barcode.png')}
    label="Scan a barcode"
    onPress={onPress}
    size={29}
  />
);

const styles = StyleSheet.create({
  buttons: { alignItems: 'center', flexDirection: 'row', paddingRight: 10 },
  button: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
});
