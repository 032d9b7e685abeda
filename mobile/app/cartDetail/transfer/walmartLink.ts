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

/** Adds up lines with the same product, because Walmart would only take the last of them. */
function quantitiesOf(lines: readonly Line[]) {
  const quantities = new Map<string, number>();
  for (const { retailerOfferid, quantity } of lines) {
    if (!retailerOfferid) continue;
    quantities.set(retailerOfferid, (quantities.get(retailerOfferid) ?? 0) + (quantity ?? 1));
  }
  return [...quantities];
}

/**
 * Returns a web address that adds these products to the user's cart at Walmart. It also tells
 * Walmart where the user comes from.
 */
export function walmartLink({ storeLocation }: ShoppingCartNode, lines: readonly Line[]) {
  const items = quantitiesOf(lines).map(([offerId, quantity]) =>
    quantity > 1 ? `${offerId}_${quantity}` : offerId,
  );
  const storeId = storeLocation?.storeIdNumber ?? '';
  const target = `${settings.retailerSites.walmartCart}/cart/0/2?storeId=${storeId}&items=${items.join(',')}`;
  const { walmartCartLink } = settings;
  if (!walmartCartLink) return target;
  return `${walmartCartLink}?veh=aff&sourceid=larderix_app&u=${encodeURIComponent(target)}`;
}
