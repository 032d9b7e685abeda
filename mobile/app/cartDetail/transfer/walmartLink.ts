import type { ShoppingCartNode } from '../../carts/catalog/cartsCatalog';
import { settings } from '../../platform/settings/settings';

type Lines = ShoppingCartNode['shoppingcartitemSet']['edges'];

/** Splits the cart items by whether Walmart has a product number for them. */
export function linesToSend({ shoppingcartitemSet }: ShoppingCartNode) {
  const lines = shoppingcartitemSet.edges.map(({ node }) => node).filter(line => line.inTheCart);
  return {
    known: lines.filter(line => line.retailerOfferid),
    unknown: lines.filter(line => !line.retailerOfferid),
  };
}

type Line = Pick<Lines[number]['node'], 'retailerOfferid' | 'quantity'>;

/**
 * Returns a web address that adds these products to the user's cart at Walmart. It also tells
 * Walmart where the user comes from.
 */
export function walmartLink({ storeLocation }: ShoppingCartNode, lines: readonly Line[]) {
  const items = lines.map(({ retailerOfferid, quantity }) =>
    (quantity ?? 1) > 1 ? `${retailerOfferid}_${quantity}` : retailerOfferid,
  );
  const storeId = storeLocation?.storeIdNumber ?? '';
  const target = `${settings.retailerSites.walmartCart}/cart/0/2?storeId=${storeId}&items=${items.join(',')}`;
  const { walmartCartLink } = settings;
  if (!walmartCartLink) return target;
  return `${walmartCartLink}?veh=aff&sourceid=larderix_app&u=${encodeURIComponent(target)}`;
}
