import type { ProductPurchaseEdge } from '../products/catalog/productPurchasesCatalog';
import { isConsumed, isInStock } from '../products/purchaseRecord';

/**
 * Returns the purchase for a product's screen: the one from which the screen was opened if it is in
 * stock, else the first one in stock, else the first one that was used up.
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
