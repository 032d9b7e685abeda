import { ScanImagesContainer } from '../../components/camera/ScanImagesContainer';
import type { ScreenProps } from '../../core/navigation/routeParams';

/** Lets the user photograph a printed recipe, or choose a photo of one. */
export default function ImportRecipeFromImageContainer({
  navigation,
}: ScreenProps<'ImportRecipeFromImageContainer'>) {
  const read = (images: readonly string[]) =>
    navigation.replace('ScanRecipeLoadingContainer', { images: [...images], hideTabNav: true });
  return (
    <ScanImagesContainer
      confirmClearText={'Is the photo clear and entire recipe\nvisible?'}
      longImageText="Can't fit in one image? Add more in next step"
      onSelectFromLibrary={({ url }) => read([url])}
      onUploadPhotos={read}
      title="Scan Recipe"
      topAlignText={'Take a photo of a printed or handwritten\nrecipe to import it.'}
    />
  );
}
