import { useState } from 'react';
import type { StoreProductEdge } from '../carts/catalog/cartsCatalog';
import { fillMissing, swapProduct } from '../carts/swapProduct';
import { track } from '../core/analytics/track';
import type { ScreenProps } from '../core/navigation/routeParams';

export type Candidate = StoreProductEdge['node'];

/** Replaces the product of a cart item, or adds one for a list item that the cart doesn't cover. */
export function useSwap({ navigation, route }: ScreenProps<'SwapProductContainer'>) {
  const { cartId, cart, item, slItem, slItemName } = route.params;
  const [isSwapping, setSwapping] = useState(false);

  async function send({ id: productId, price, targetPrice, retailerOfferid }: Candidate) {
    const offer = { cartId, productId, price: price || targetPrice || 0, retailerOfferid };
    const event = {
      new_product_id: productId,
      store_id: cart.store.id,
      store_location_id: cart.storeLocation?.id,
    };
    if (item) {
      if (!(await swapProduct({ ...offer, itemId: item.node.id }))) return false;
      track('SWAPPED_PRODUCT', { ...event, prev_product_id: item.node.product?.id });
    } else if (slItem) {
      if (!(await fillMissing({ ...offer, slItemId: slItem.id }))) return false;
      track('SWAPPED_MISSING_PRODUCT', { ...event, search_term: slItemName });
    }
    return true;
  }

  /** Closes the search, and the product's screen if it was opened from here. */
  const close = () => {
    const { routes } = navigation.getState();
    navigation.pop(routes.length - routes.findIndex(({ key }) => key === route.key));
  };

  /** Resolves to whether the product was swapped. */
  const swap = async (candidate: Candidate) => {
    if (isSwapping) return false;
    setSwapping(true);
    const isSwapped = await send(candidate);
    if (isSwapped) close();
    else setSwapping(false);
    return isSwapped;
  };
  return { isSwapping, swap };
}
