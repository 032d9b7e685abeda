/*
 * Uses the same camera component twice in a row: the first photo is kept in the state as the
 * front, and the second completes the pair and opens the loading screen with both.
 */
import { useState } from 'react';
import { ScanImagesContainer } from '../../components/camera/ScanImagesContainer';
import type { ScreenProps } from '../../core/navigation/routeParams';

/** Asks for photos of a product's front and back, so that the user needn't type its details. */
export default function ScanProductContainer({
  navigation,
  route,
}: ScreenProps<'ScanProductContainer'>) {
  const [front, setFront] = useState<string>();

  const goOn = ([photo]: readonly string[]) => {
    if (!front) return setFront(photo);
    // The order matters, because the loading screen takes the first image as the front and the
    // second as the back.
    navigation.replace('ScanProductLoadingContainer', {
      ...route.params,
      images: [front, photo],
      hideTabNav: true,
    });
  };
  // The key changes once the front is known, which mounts a fresh camera without the first photo.
  return (
    <ScanImagesContainer
      cameraOnly
      confirmClearText="Is the photo clear?"
      finishButtonText="Continue"
      key={front}
      onUploadPhotos={goOn}
      singlePhotoOnly
      title="Scan Product"
      topAlignText={
        front
          ? 'Take a photo of the entire back side of the product, including nutrition label'
          : 'Take a photo of the front label of the product'
      }
    />
  );
}
