import {
  type ColorValue,
  Image,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  TouchableOpacity,
  type ViewStyle,
} from 'react-native';
import { TEXT_DARK } from '../../core/theme/colors';
import { TEXTS } from '../../core/theme/texts';

type Props = {
  text: string;
  /** Without it, the tile can't be pressed. */
  onPress?: () => void;
  /** The size of the pictures in rows. */
  small?: boolean;
  /** The colour of the icon and the text. */
  color?: ColorValue;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** Shown instead of a missing picture. */
export const UploadPhotoTile = ({ text, onPress, small, color, style, textStyle }: Props) => (
  <TouchableOpacity
    accessibilityRole="button"
    activeOpacity={0.8}
    disabled={!onPress}
    onPress={onPress}
    style={[styles.tile, style]}
  >
    {!small && (
      <Image
        source={require('../../../assets/icons/products/camera.png')}
        style={[styles.camera, !!color && { tintColor: color }]}
      />
    )}
    <Text style={[styles.text, small && styles.smallText, !!color && { color }, textStyle]}>
      {text}
    </Text>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    backgroundColor: '#EEEEEE',
    borderRadius: 10,
    height: 300,
    justifyContent: 'center',
  },
  camera: { height: 48, marginBottom: 12, tintColor: TEXT_DARK, width: 60 },
  text: { ...TEXTS.name, lineHeight: 21, textAlign: 'center' },
  smallText: { fontFamily: 'Lato-Black', fontSize: 12, lineHeight: 14 },
});
