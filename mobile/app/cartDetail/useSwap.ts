import { useState } from 'react';
import type { ShoppingCartNode, StoreProductEdge } from '../carts/catalog/cartsCatalog';
import { fillMissing, swapProduct } from '../carts/swapProduct';
import { useLatestCallback } from '../components/hooks/useLatestCallback';
import { track } from '../core/analytics/track';
import type { ScreenProps } from '../core/navigation/routeParams';
import type { Wish } from './useWish';

export type Candidate = StoreProductEdge['node'];

type Props = ScreenProps<'SwapProductContainer'> & { cart: ShoppingCartNode; wish: Wish };

/** Replaces the product of a cart item, or adds one for a list item that the cart doesn't cover. */
export function useSwap({ navigation, route, cart, wish }: Props) {
  const [isSwapping, setSwapping] = useState(false);

  async function send({ id: productId, price, targetPrice, retailerOfferid }: Candidate) {
    const { line, name, slItemId } = wish;
    const offer = {
      cartId: cart.id,
      productId,
      price: price || targetPrice || 0,
      retailerOfferid,
    };
    const event = {
      new_product_id: productId,
      store_id: cart.store.id,
      store_location_id: cart.storeLocation?.id,
    };
    if (line) {
      if (!(await swapProduct({ ...offer, itemId: line.node.id }))) return false;
      track('SWAPPED_PRODUCT', { ...event, prev_product_id: line.node.product?.id });
    } else {
      if (!(await fillMissing({ ...offer, slItemId }))) return false;
      track('SWAPPED_MISSING_PRODUCT', { ...event, search_term: name });
    }
    return true;
  }

  /** Closes the search, and the product's screen if it was opened from here. */
  const close = () => {
    const { routes } = navigation.getState();
    const place = routes.findIndex(({ key }) => key === route.key);
    if (place >= 0) navigation.pop(routes.length - place);
  };

  /**
   * Resolves to whether the product was swapped. A product's screen above this one calls it, too.
   */
  const swap = useLatestCallback(async (candidate: Candidate) => {
    if (isSwapping) return false;
    setSwapping(true);
    const isSwapped = await send(candidate);
    if (isSwapped) close();
    else setSwapping(false);
    return isSwapped;
  });
  return { isSwapping, swap };
}
