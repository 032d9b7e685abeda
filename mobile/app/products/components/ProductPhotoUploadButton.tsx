import {
  type ColorValue,
  Image,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  TouchableOpacity,
  useWindowDimensions,
  type ViewStyle,
} from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';

type Props = {
  product?: { id: string } | null;
  /** Called after each photo has been saved. */
  onUpload?: () => void;
  /** For a row's picture. */
  small?: boolean;
  /** Tint of icon and text. */
  color?: ColorValue;
  skipClassifyStep?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** Stands in for a missing picture and leads to taking one. */
export function UploadProductImageButton({
  product,
  onUpload,
  small,
  color,
  skipClassifyStep,
  style,
  textStyle,
}: Props) {
  const { width } = useWindowDimensions();
  const openPhotosStep = () => {
    if (!product) return;
    NavigationService.navigate('CreateProductUploadImagesContainer', {
      node: { product },
      skipClassifyStep,
      hideTabNav: true,
      onBack: NavigationService.goBack,
      onUpload,
    });
  };
  return (
    <TouchableOpacity
      accessibilityRole="button"
      activeOpacity={0.8}
      disabled={!product}
      onPress={openPhotosStep}
      style={[styles.tile, { width: width - 40 }, style]}
    >
      {!small && (
        <Image
          source={require('../../../assets/icons/products/camera.png')}
          style={[styles.camera, !!color && { tintColor: color }]}
        />
      )}
      <Text style={[styles.text, small && styles.smallText, !!color && { color }, textStyle]}>
        {small ? 'ADD PHOTO' : 'UPLOAD A PHOTO\nOF THE PRODUCT'}
      </Text>
    </TouchableOpacity>
  );
}

export default UploadProductImageButton;

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    backgroundColor: '#EEEEEE',
    borderRadius: 10,
    height: 300,
    justifyContent: 'center',
  },
  camera: { height: 48, marginBottom: 12, tintColor: '#333', width: 60 },
  text: {
    color: '#333',
    fontFamily: 'Lato-Bold',
    fontSize: 15,
    lineHeight: 21,
    textAlign: 'center',
  },
  smallText: { fontFamily: 'Lato-Black', fontSize: 11, lineHeight: 14 },
});
