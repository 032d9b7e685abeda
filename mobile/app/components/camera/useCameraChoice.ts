import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { closeSheet } from '../../core/sheets';
import { useOnMount } from '../hooks/useOnMount';
import { openUploadImage } from '../pickers/openPickers';

export type CameraChoice = {
  /** Opens the camera at once, without offering the photo library first. */
  cameraOnly?: boolean;
  onSelectFromLibrary?: (picture: { url: string }) => void;
};

/**
 * Offers the photo library first, unless `cameraOnly` is set. Returns whether to show the camera.
 */
export function useCameraChoice({ cameraOnly, onSelectFromLibrary }: CameraChoice) {
  const navigation = useNavigation();
  const [showCamera, setShowCamera] = useState(!!cameraOnly);
  useOnMount(() => {
    if (cameraOnly) return closeSheet();
    const goBack = () => {
      navigation.goBack();
      closeSheet();
    };
    openUploadImage({
      onCamera: () => {
        setShowCamera(true);
        closeSheet();
      },
      onSelect: picture => onSelectFromLibrary?.(picture),
      onCancel: goBack,
    });
  });
  return showCamera;
}
