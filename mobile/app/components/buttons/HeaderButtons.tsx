import type { ReactNode } from 'react';
import {
  type ColorValue,
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';

type OptionsProps = {
  label: string;
  onPress: () => void;
  color?: ColorValue;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

type Props = OptionsProps & { icon: ImageSourcePropType; size: number };

/** The buttons beside a search field, for the `rightButtons` of a `SearchHeader`. */
export const SearchHeaderButtons = ({ children }: { children: ReactNode }) => (
  <View style={styles.buttons}>{children}</View>
);

/** An icon in the top bar of a screen, or beside the title of a list. */
export const HeaderButton = ({
  label,
  icon,
  size,
  onPress,
  color = TEXT_DARK,
  disabled,
  style,
}: Props) => (
  <TouchableOpacity
    accessibilityLabel={label}
    accessibilityRole="button"
    disabled={disabled}
    onPress={onPress}
    style={[styles.button, style]}
  >
    <Image source={icon} style={{ height: size, width: size }} tintColor={color} />
  </TouchableOpacity>
);

export const ScannerButton = ({ onPress }: Pick<Props, 'onPress'>) => (
  <HeaderButton
    icon={require('../../../assets/icons/barcode.png')}
    label="Scan a barcode"
    onPress={onPress}
    size={29}
  />
);

/** The three dots that open a menu. */
export const OptionsButton = (props: OptionsProps) => (
  <HeaderButton icon={require('../../../assets/icons/options.png')} size={26} {...props} />
);

const styles = StyleSheet.create({
  buttons: { alignItems: 'center', flexDirection: 'row', paddingRight: 10 },
  button: { alignItems: 'center', height: 45, justifyContent: 'center', width: 42 },
});
