import { useRef, useState } from 'react';
import { request } from '../core/data/send';
import { expectSuccess, showFailure } from '../core/toast/failures';
import { useUserQuery } from '../core/user/useUser';
import { getProductImages } from '../core/utils/images';
import { useProduct } from '../products/catalog/useProducts';
import { readProduct, uploadProductPicture } from './catalog/editedProduct';
import { EDIT_PRODUCT_MUTATION } from './catalog/productEditingCatalog';
import type { GridPhoto } from './components/PhotoGrid';
import { isUploaded, NUTRITION_LABEL } from './productPhotos';

type Product = ReturnType<typeof useProduct>['product'];

/** Returns the photos that this user has added to the product, in the order of its screen. */
function findOwnPhotos(product: Product, userId?: string) {
  if (!product || !userId) return;
  const genericPicture = product.coreIngredient?.defaultProduct?.largeImageFile;
  return getProductImages(product)
    .filter(({ perspective, user }) => perspective !== NUTRITION_LABEL && user?.id === userId)
    .sort((one, other) => (one.position ?? 0) - (other.position ?? 0))
    .flatMap(({ id, sourceUrl }) => (sourceUrl ? [{ key: id, url: sourceUrl }] : []))
    .filter(({ url }) => !url.includes('missing_icon'))
    .filter(({ url }) => !genericPicture || !url.endsWith(genericPicture));
}

/** The user's own photos of a product, which they can add, delete and reorder. */
export function useOwnPhotos(productId: string) {
  const productQuery = useProduct(productId);
  const userQuery = useUserQuery();
  const { product } = productQuery;
  const stored = findOwnPhotos(product, userQuery.data?.me?.id);
  const [edited, setEdited] = useState<GridPhoto[]>();
  /** The photos before the first change that isn't saved yet. */
  const shown = useRef<GridPhoto[]>(undefined);
  const [isChanged, setChanged] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const photosAdded = useRef(0);
  const photos = edited ?? stored;

  const change = (changed: (photos: GridPhoto[]) => GridPhoto[]) => {
    shown.current ??= photos ?? [];
    setEdited(latest => changed(latest ?? stored ?? []));
    setChanged(true);
  };

  /**
   * Uploads all photos at the same time. Photos that fail keep their local address, so that they
   * can be uploaded again.
   */
  const upload = async () => {
    const uploaded = await Promise.all(
      (photos ?? []).map(async (photo, position) => {
        if (isUploaded(photo.url)) return photo;
        const url = await uploadProductPicture(productId, position, photo.url);
        return { ...photo, url: url ?? photo.url };
      }),
    );
    setEdited(uploaded);
    const missing = uploaded.filter(({ url }) => !isUploaded(url)).length;
    if (missing) throw new Error(`${missing} of ${uploaded.length} photos were not uploaded`);
    return uploaded.map(({ url }) => url);
  };

  return {
    product,
    /** Undefined until the saved photos have loaded. */
    photos,
    failed: [productQuery, userQuery].filter(({ error }) => error),
    isChanged,
    isSaving,
    add(url: string) {
      photosAdded.current += 1;
      const key = `added ${photosAdded.current}`;
      change(latest => [...latest, { key, url }]);
    },
    remove: ({ key }: GridPhoto) => change(latest => latest.filter(photo => photo.key !== key)),
    reorder: (reordered: GridPhoto[]) => change(() => reordered),
    /** Returns whether the photos were saved. If not, the user has been told. */
    async save() {
      setSaving(true);
      try {
        const imageUrls = await upload();
        const shownImageUrls = shown.current?.map(({ url }) => url);
        const variables = { productId, imageUrls, shownImageUrls };
        expectSuccess(await request(EDIT_PRODUCT_MUTATION, variables));
      } catch (error) {
        setSaving(false);
        showFailure(error);
        return false;
      }
      setChanged(false);
      shown.current = undefined;
      readProduct(productId).catch(() => {
        // The photos are saved. The next screen with this product reads it again.
      });
      return true;
    },
  };
}
