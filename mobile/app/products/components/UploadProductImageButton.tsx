import type { ComponentProps } from 'react';
import { useWindowDimensions } from 'react-native';
import { NavigationService } from '../../core/navigation/navigationService';
import { UploadPhotoTile } from './UploadPhotoTile';

type Props = Omit<ComponentProps<typeof UploadPhotoTile>, 'text' | 'onPress'> & {
  product?: { id: string } | null;
  /** Called after each photo has been saved. */
  onUpload?: () => void;
  skipClassifyStep?: boolean;
};

/** Shown instead of a product's missing picture. A press lets the user take one. */
export function UploadProductImageButton({
  product,
  onUpload,
  skipClassifyStep,
  style,
  ...tile
}: Props) {
  const { width } = useWindowDimensions();
  const openPhotosStep = (node: { product: { id: string } }) =>
    NavigationService.navigate('CreateProductUploadImagesContainer', {
      node,
      skipClassifyStep,
      hideTabNav: true,
      onBack: NavigationService.goBack,
      onUpload,
    });
  return (
    <UploadPhotoTile
      {...tile}
      onPress={product ? () => openPhotosStep({ product }) : undefined}
      style={[{ width: width - 40 }, style]}
      text={tile.small ? 'ADD PHOTO' : 'UPLOAD A PHOTO\nOF THE PRODUCT'}
    />
  );
}
