/*
 * Shows the user's own photos in a grid and sends their changes when the user moves on or back.
 * Adding, deleting and reordering only alter the list in useOwnPhotos until its save uploads the
 * new pictures and stores the order. Afterwards the screen replaces itself with the nutrition
 * label step, or with the details form on the way back, unless the caller handles going back
 * through onBack.
 */
import { useState } from 'react';
import { offerToLeaveUnsaved } from '../../components/sheets/offerToLeaveUnsaved';
import { useAskBeforeLeaving } from '../../components/sheets/useAskBeforeLeaving';
import { Loading } from '../../components/waiting/Loading';
import { TryAgain } from '../../components/waiting/TryAgain';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { CreationPage } from '../components/CreationPage';
import { CREATE_PRODUCT_STEPS } from '../components/creationSteps';
import { type GridPhoto, PhotoGrid } from '../components/PhotoGrid';
import { DeletePhotosButton } from '../components/ProductPhoto';
import { useOwnPhotos } from '../useOwnPhotos';

/** Lets the user add, delete and reorder their photos of a product. */
export default function CreateProductUploadImagesContainer({
  navigation,
  route,
}: ScreenProps<'CreateProductUploadImagesContainer'>) {
  const { node, onCreate, onUpload, onBack, createFlow } = route.params;
  const { product, photos, failed, isChanged, isSaving, ...own } = useOwnPhotos(node.product.id);
  const [isDeleting, setDeleting] = useState(false);
  useAskBeforeLeaving(isChanged);

  const goOn = async () => {
    if (isChanged) {
      // A failed save has already told the user. Staying here keeps the changed list, so that Next
      // can send it again.
      if (!(await own.save())) return;
      // The callers hear of the saved photos even if the user has left meanwhile, hence these
      // calls come before the check of the screen.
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
    // Without onBack, the details form is opened anew with the loaded product. If the product
    // hasn't loaded, there is nothing to fill that form with, so the screen just closes.
    if (onBack) onBack();
    else if (product) {
      navigation.replace('CreateProductContainer', { product, hideTabNav: true, createFlow });
    } else navigation.goBack();
  };

  const goBack = async () => {
    // While deleting, the first press of Back only ends that mode, and nothing is saved yet.
    if (isDeleting) return setDeleting(false);
    if (isChanged) {
      // If saving fails, the user chooses between leaving without the changes and staying.
      if (await own.save()) onUpload?.();
      else if (!(await offerToLeaveUnsaved())) return;
    }
    leave();
  };

  const deletePhoto = (photo: GridPhoto) => {
    own.remove(photo);
    // The list is still the one from before the removal, so a length of 1 means that the last
    // photo is going. With two photos, the mode stays on.
    if (photos?.length === 1) setDeleting(false);
  };

  // The photos are checked before the failures, so a list that is known stays visible even if a
  // query reports an error.
  return (
    <CreationPage
      goBack={goBack}
      onNext={goOn}
      progress={[CREATE_PRODUCT_STEPS.IMAGES]}
      right={
        !isDeleting && !!photos?.length && <DeletePhotosButton onPress={() => setDeleting(true)} />
      }
      title={product?.productName ?? ''}
      uploading={isSaving && 'UPLOADING PRODUCT PHOTOS'}
    >
      {photos ? (
        <PhotoGrid
          deleting={isDeleting}
          onAdd={own.add}
          onDelete={deletePhoto}
          onReorder={own.reorder}
          photos={photos}
          uploadText={'UPLOAD A PHOTO\nOF THE PRODUCT'}
        />
      ) : failed.length ? (
        <TryAgain onPress={() => Promise.all(failed.map(({ refetch }) => refetch()))} />
      ) : (
        <Loading />
      )}
    </CreationPage>
  );
}
