import { change, defineChange } from '../core/data/change';
import { triggerHapticFeedback } from '../platform/screen/haptics';
import { FAVORITE_PRODUCT_MUTATION, type Product } from '../products/catalog/productsCatalog';

const FAVORITE_PRODUCT = defineChange<{ productId: string; isFavorite: boolean }>({
  name: 'favorite product',
  isPersonal: () => true,
  recordIds: ({ productId }) => [`ProductNode:${productId}`],
  fields: ({ isFavorite }) => ({ isUserFavorite: isFavorite }),
  async send(mark, post) {
    await post(FAVORITE_PRODUCT_MUTATION, mark);
    return {};
  },
});

/** Saves the product for the user, or removes it from the saved ones. */
export function useFavorite(product?: Pick<Product, 'id' | 'isUserFavorite'>) {
  const isFavorite = product?.isUserFavorite ?? false;
  const toggle = () => {
    if (!product) return;
    triggerHapticFeedback();
    change(FAVORITE_PRODUCT, { productId: product.id, isFavorite: !isFavorite });
  };
  return { isFavorite, toggle };
}
