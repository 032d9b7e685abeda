import { useState } from 'react';
import { useOneAtATime } from '../../components/hooks/useOneAtATime';
import { offerToLeaveUnsaved } from '../../components/sheets/offerToLeaveUnsaved';
import { useAskBeforeLeaving } from '../../components/sheets/useAskBeforeLeaving';
import { useIsOpen } from '../../components/sheets/useIsOpen';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { CreationPage } from '../../productCreation/components/CreationPage';
import { CREATE_RECIPE_STEPS } from '../../productCreation/components/creationSteps';
import { type GridPhoto, PhotoGrid } from '../../productCreation/components/PhotoGrid';
import { DeletePhotosButton } from '../../productCreation/components/ProductPhoto';
import { useRecipePhotos } from '../useRecipePhotos';

/** Lets the user add, delete and reorder a recipe's pictures. The first one is the cover. */
export default function CreateRecipeUploadImagesContainer({
  navigation,
  route,
}: ScreenProps<'CreateRecipeUploadImagesContainer'>) {
  const { recipe: opened, cameFromEdit } = route.params;
  const { recipe, query, photos, isChanged, change, save } = useRecipePhotos(opened.id);
  const [isDeleting, setDeleting] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const isOpen = useIsOpen();
  useAskBeforeLeaving(isChanged);

  const addPhoto = (url: string) =>
    change(known => [...known, { key: `added at ${Date.now()}`, url }]);
  const deletePhoto = ({ key }: GridPhoto) => {
    if (photos.length === 1) setDeleting(false);
    change(known => known.filter(photo => photo.key !== key));
  };

  const goOn = useOneAtATime(async () => {
    setSaving(true);
    const isSaved = await save();
    setSaving(false);
    if (!isSaved || !isOpen.current) return;
    if (cameFromEdit) navigation.goBack();
    else {
      const params = { recipe: opened, backToImages: true };
      navigation.replace('CreateRecipeMetaContainer', params);
    }
  });
  const goBack = async () => {
    if (isChanged && !(await offerToLeaveUnsaved())) return;
    navigation.replace('CreateRecipeAddStepContainerV2', { recipe: opened, cameFromEdit });
  };

  return (
    <CreationPage
      backButtonText={isDeleting ? 'CANCEL' : undefined}
      goBack={isDeleting ? () => setDeleting(false) : goBack}
      onNext={goOn}
      progress={[CREATE_RECIPE_STEPS.IMAGES]}
      right={
        !isDeleting && photos.length > 0 && <DeletePhotosButton onPress={() => setDeleting(true)} />
      }
      title={recipe?.title ?? ''}
      uploading={isSaving && 'UPLOADING RECIPE PHOTOS'}
    >
      <WhenKnown query={query}>
        {() => (
          <PhotoGrid
            deleting={isDeleting}
            onAdd={addPhoto}
            onDelete={deletePhoto}
            onReorder={reordered => change(() => reordered)}
            photos={photos}
            uploadText={'UPLOAD A PHOTO\nOF THE RECIPE'}
          />
        )}
      </WhenKnown>
    </CreationPage>
  );
}
