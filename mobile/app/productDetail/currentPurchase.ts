import type { ProductPurchaseEdge } from '../products/catalog/productPurchasesCatalog';
import { isConsumed, isInStock } from '../products/purchaseRecord';

/**
 * The purchase that a product's screen is about: the one it was opened from while that is in stock,
 * else the first in stock, else the first used up.
 */
export const getCurrentPurchase = (
  purchases: readonly ProductPurchaseEdge[],
  openedFromId?: string,
) => {
  const inStock = purchases.filter(({ node }) => isInStock(node));
  return (
    inStock.find(({ node }) => node.id === openedFromId) ??
    inStock[0] ??
    purchases.find(({ node }) => isConsumed(node))
  );
};
