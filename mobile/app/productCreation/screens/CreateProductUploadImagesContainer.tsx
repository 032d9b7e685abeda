import { useState } from 'react';
import { IconButton } from '../../components/common/IconButton';
import { Loading } from '../../components/common/Loading';
import { openUploadImage } from '../../components/common/openPickers';
import { ThemeButtonOutline } from '../../components/common/ThemeButton';
import { TryAgain } from '../../components/common/TryAgain';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { THEME_GREEN } from '../../core/theme/colors';
import { UploadPhotoTile } from '../../products/components/UploadPhotoTile';
import { CreationForm, CreationPage } from '../components/CreationPage';
import { CREATE_PRODUCT_STEPS } from '../components/creationSteps';
import { PhotoGrid } from '../components/PhotoGrid';
import { offerToLeaveUnsaved } from '../offerToLeaveUnsaved';
import { useOwnPhotos } from '../useOwnPhotos';

/** Lets the user add, delete and reorder their photos of a product. */
export default function CreateProductUploadImagesContainer({
  navigation,
  route,
}: ScreenProps<'CreateProductUploadImagesContainer'>) {
  const { node, onCreate, onUpload, onBack, createFlow } = route.params;
  const { product, photos, failed, isChanged, isSaving, ...own } = useOwnPhotos(node.product.id);
  const [isDeleting, setDeleting] = useState(false);

  const goOn = async () => {
    if (isChanged) {
      if (!(await own.save())) return;
      onCreate?.();
      onUpload?.();
      // Otherwise, the next step would replace what the user has opened during the upload.
      if (!isScreenOpen(route)) return;
    }
    navigation.replace('CreateProductUploadNutritionImageContainer', {
      node,
      hideTabNav: true,
      onBack,
      createFlow,
    });
  };

  const leave = () => {
    if (!isScreenOpen(route)) return;
    if (onBack) onBack();
    else if (product) {
      navigation.replace('CreateProductContainer', { product, hideTabNav: true, createFlow });
    } else navigation.goBack();
  };

  const goBack = async () => {
    if (isDeleting) return setDeleting(false);
    if (isChanged) {
      if (await own.save()) onUpload?.();
      else if (!(await offerToLeaveUnsaved())) return;
    }
    leave();
  };

  const addPhoto = () => openUploadImage({ onSelect: ({ url }) => own.add(url) });

  const renderPhotos = () => {
    if (!photos) {
      if (!failed.length) return <Loading />;
      return <TryAgain onPress={() => Promise.all(failed.map(({ refetch }) => refetch()))} />;
    }
    if (!photos.length) {
      return (
        <CreationForm>
          <UploadPhotoTile onPress={addPhoto} text={'UPLOAD A PHOTO\nOF THE PRODUCT'} />
        </CreationForm>
      );
    }
    return (
      <PhotoGrid
        deleting={isDeleting}
        onDelete={photo => {
          own.remove(photo);
          if (photos.length === 1) setDeleting(false);
        }}
        onReorder={own.reorder}
        photos={photos}
      >
        <ThemeButtonOutline onPress={addPhoto} text="+ Add a photo" wide />
      </PhotoGrid>
    );
  };

  return (
    <CreationPage
      goBack={goBack}
      onNext={goOn}
      progress={[CREATE_PRODUCT_STEPS.IMAGES]}
      right={
        !isDeleting &&
        !!photos?.length && (
          <IconButton
            color={THEME_GREEN}
            label="Delete photos"
            name="trash"
            onPress={() => setDeleting(true)}
            size={24}
          />
        )
      }
      title={product?.productName ?? ''}
      uploading={isSaving && 'UPLOADING PRODUCT PHOTOS'}
    >
      {renderPhotos()}
    </CreationPage>
  );
}
