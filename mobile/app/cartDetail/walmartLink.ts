import type { ShoppingCartNode } from '../carts/catalog/cartsCatalog';
import { settings } from '../platform/settings';

type Lines = ShoppingCartNode['shoppingcartitemSet']['edges'];

/** What is in the cart, apart by whether the retailer has a number for it. */
export function linesToSend({ shoppingcartitemSet }: ShoppingCartNode) {
  const lines = shoppingcartitemSet.edges.map(({ node }) => node).filter(line => line.inTheCart);
  return {
    known: lines.filter(line => line.retailerOfferid),
    unknown: lines.filter(line => !line.retailerOfferid),
  };
}

type Line = Pick<Lines[number]['node'], 'retailerOfferid' | 'quantity'>;

/** An address that puts these products into the customer's cart, and tells the retailer who sends them. */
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
