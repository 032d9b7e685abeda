/*
 * Lets the user add, replace or remove the photo of the nutrition label, then closes the creation
 * steps and opens the product. useNutritionLabel keeps the pending change and saves it. Picking a
 * photo saves it and moves on at once, whereas a removal waits until Next or Back is pressed.
 * Going back also saves first, and then returns to the photo step.
 */
import { StyleSheet, View } from 'react-native';
import { openUploadImage } from '../../components/pickers/openPickers';
import { offerToLeaveUnsaved } from '../../components/sheets/offerToLeaveUnsaved';
import { useAskBeforeLeaving } from '../../components/sheets/useAskBeforeLeaving';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { NavigationService } from '../../core/navigation/navigationService';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { UploadPhotoTile } from '../../products/components/UploadPhotoTile';
import { CreationForm, CreationPage } from '../components/CreationPage';
import { CREATE_PRODUCT_STEPS } from '../components/creationSteps';
import { DeletePhotoButton, ProductPhoto } from '../components/ProductPhoto';
import { useNutritionLabel } from '../useNutritionLabel';

/** Asks for a photo of the nutrition label. This is the last step of creating a product. */
export default function CreateProductUploadNutritionImageContainer({
  navigation,
  route,
}: ScreenProps<'CreateProductUploadNutritionImageContainer'>) {
  const { node, onBack, createFlow } = route.params;
  const label = useNutritionLabel(node.product.id);
  // The change is undefined while nothing is pending, an empty object after a removal, and has a
  // url after a new photo. An empty object counts as true, so removals are saved and asked about
  // as well.
  const { query, isSaving, change, setChange, save } = label;
  useAskBeforeLeaving(!!change);

  // The photo can be passed in because a change that was just set is only visible in the next
  // render.
  const goOn = async (latest = change) => {
    if (latest && !(await save(latest))) return;
    // The user may have left during the save. Popping would then close screens that they have
    // opened since.
    if (!isScreenOpen(route)) return;
    // The product opens anew, so its former screen must not stay below. Any other screen stays, such
    // as the scanner, with which the user may go on.
    const { routes } = navigation.getState();
    // With the routes root, ProductContainer and this step, the step has index 2 and the one below
    // has index 1, so two screens are closed. If there is no screen below, the result is undefined
    // and only one is closed.
    const below = routes[routes.findIndex(({ key }) => key === route.key) - 1];
    navigation.pop(below?.name === 'ProductContainer' ? 2 : 1);
    NavigationService.pushStack('ProductContainer', { node: { product: node.product } });
  };

  const goBack = async () => {
    // The question only comes up when there is a change and saving it has failed. Declining it
    // keeps the user here with the change.
    if (change && !(await save(change)) && !(await offerToLeaveUnsaved())) return;
    if (!isScreenOpen(route)) return;
    navigation.replace('CreateProductUploadImagesContainer', {
      node,
      hideTabNav: true,
      onBack,
      createFlow,
    });
  };

  const selectLabel = () =>
    openUploadImage({
      onSelect: photo => {
        // Keeping the photo in the state as well leaves it on the screen if the upload fails, so
        // that Next can send it again.
        setChange(photo);
        goOn(photo);
      },
    });

  return (
    <CreationPage
      goBack={goBack}
      onNext={() => goOn()}
      progress={[CREATE_PRODUCT_STEPS.IMAGES]}
      title={query.data?.productName ?? ''}
      uploading={isSaving && 'UPLOADING NUTRITION LABEL'}
    >
      <WhenKnown query={query}>
        {() => (
          <CreationForm>
            {label.url ? (
              <View style={styles.label}>
                <ProductPhoto
                  corner={<DeletePhotoButton onPress={() => setChange({})} />}
                  url={label.url}
                />
              </View>
            ) : (
              <UploadPhotoTile
                onPress={selectLabel}
                text={'UPLOAD A PHOTO\nOF THE NUTRITION LABEL'}
              />
            )}
          </CreationForm>
        )}
      </WhenKnown>
    </CreationPage>
  );
}

const styles = StyleSheet.create({ label: { width: '50%' } });
