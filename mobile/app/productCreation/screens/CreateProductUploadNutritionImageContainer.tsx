import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { openUploadImage } from '../../components/pickers/openPickers';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import { request } from '../../core/graphql/send';
import { NavigationService } from '../../core/navigation/navigationService';
import { isScreenOpen } from '../../core/navigation/navigationState';
import type { ScreenProps } from '../../core/navigation/routeParams';
import { expectSuccess, showFailure } from '../../core/toast/failures';
import { getProductImages } from '../../core/utils/images';
import { useProduct } from '../../products/catalog/useProducts';
import { UploadPhotoTile } from '../../products/components/UploadPhotoTile';
import { readProduct, uploadProductPicture } from '../catalog/editedProduct';
import { EDIT_PRODUCT_MUTATION } from '../catalog/productEditingCatalog';
import { CreationForm, CreationPage } from '../components/CreationPage';
import { CREATE_PRODUCT_STEPS } from '../components/creationSteps';
import { DeletePhotoButton, ProductPhoto } from '../components/ProductPhoto';
import { offerToLeaveUnsaved } from '../offerToLeaveUnsaved';
import { isUploaded, NUTRITION_LABEL } from '../productPhotos';

/** The user's new photo of the label, or an empty object after the saved one was removed. */
type Change = { url?: string };

/** Asks for a photo of the nutrition label. This is the last step of creating a product. */
export default function CreateProductUploadNutritionImageContainer({
  navigation,
  route,
}: ScreenProps<'CreateProductUploadNutritionImageContainer'>) {
  const { node, onBack, createFlow } = route.params;
  const productId = node.product.id;
  const { product, error, refetch } = useProduct(productId);
  const [change, setChange] = useState<Change>();
  const [isSaving, setSaving] = useState(false);

  const savedLabel = getProductImages(product).find(
    ({ perspective }) => perspective === NUTRITION_LABEL,
  );
  const labelUrl = change ? change.url : savedLabel?.sourceUrl;

  const uploadLabel = async (url?: string) => {
    if (!url || isUploaded(url)) return url ?? '';
    const served = await uploadProductPicture(productId, 0, url);
    if (!served) throw new Error('The nutrition label was not uploaded');
    setChange({ url: served });
    return served;
  };

  const save = async ({ url }: Change) => {
    setSaving(true);
    try {
      const nutritionImageUrl = await uploadLabel(url);
      expectSuccess(await request(EDIT_PRODUCT_MUTATION, { productId, nutritionImageUrl }));
      await readProduct(productId);
      return true;
    } catch (failure) {
      setSaving(false);
      showFailure(failure);
      return false;
    }
  };

  const goOn = async (latest = change) => {
    if (latest && !(await save(latest))) return;
    if (!isScreenOpen(route)) return;
    navigation.pop(2);
    NavigationService.pushStack('ProductContainer', { node: { product: node.product } });
  };

  const goBack = async () => {
    if (change && !(await save(change)) && !(await offerToLeaveUnsaved())) return;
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
        setChange(photo);
        goOn(photo);
      },
    });

  return (
    <CreationPage
      goBack={goBack}
      onNext={() => goOn()}
      progress={[CREATE_PRODUCT_STEPS.IMAGES]}
      title={product?.productName ?? ''}
      uploading={isSaving && 'UPLOADING NUTRITION LABEL'}
    >
      <WhenKnown query={{ data: product, error, refetch }}>
        {() => (
          <CreationForm>
            {labelUrl ? (
              <View style={styles.label}>
                <ProductPhoto
                  corner={<DeletePhotoButton onPress={() => setChange({})} />}
                  url={labelUrl}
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
