/*
 * Supplies the nutrition label of a product and saves a new photo or a removal. A pending change
 * hides the saved label until it is stored. Saving uploads a local picture first, then sends its
 * address with the edit mutation and reads the product again.
 */
import { useState } from 'react';
import { request } from '../core/data/send';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { getProductImages } from '../core/utils/images';
import { useProduct } from '../products/catalog/useProducts';
import { readProduct, uploadProductPicture } from './catalog/editedProduct';
import { EDIT_PRODUCT_MUTATION } from './catalog/productEditingCatalog';
import { isUploaded, NUTRITION_LABEL } from './productPhotos';

/** The user's new photo of the label, or an empty object after the saved one was removed. */
type Change = { url?: string };

/** Returns the photo of a product's nutrition label, and saves another one. */
export function useNutritionLabel(productId: string) {
  const { product, error, refetch } = useProduct(productId);
  const [change, setChange] = useState<Change>();
  const [isSaving, setSaving] = useState(false);

  const savedLabel = getProductImages(product).find(
    ({ perspective }) => perspective === NUTRITION_LABEL,
  );
  // A removal is a change without a url, so the result is undefined instead of the saved label.
  const url = change ? change.url : savedLabel?.sourceUrl;

  const upload = async (photo?: string) => {
    if (!photo || isUploaded(photo)) return photo ?? '';
    const served = await uploadProductPicture(productId, 0, photo);
    if (!served) throw new Error('The nutrition label was not uploaded');
    // Keeping the served address means that a retry after a failed mutation doesn't upload the
    // picture again.
    setChange({ url: served });
    return served;
  };

  // After a success isSaving stays true, because the step leaves the screen next. Only a failure
  // resets it, so that the user can try again.
  const save = async ({ url: latest }: Change) => {
    setSaving(true);
    try {
      const nutritionImageUrl = await upload(latest);
      expectSuccess(await request(EDIT_PRODUCT_MUTATION, { productId, nutritionImageUrl }));
      await readProduct(productId);
      return true;
    } catch (failure) {
      setSaving(false);
      showFailure(failure);
      return false;
    }
  };

  const query = { data: product, error, refetch };
  return { query, url, change, setChange, isSaving, save };
}
