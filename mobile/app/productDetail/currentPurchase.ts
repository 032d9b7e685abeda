import { uniqueBy } from '../core/utils/uniqueBy';
import type { ProductPurchaseEdge } from '../products/catalog/productPurchasesCatalog';
import {
  isConsumed,
  isInStock,
  type PurchaseEdge,
  type PurchaseRecord,
} from '../products/purchaseRecord';

/**
 * Returns the purchase for a product's screen: the one from which the screen was opened if it is in
 * stock, else the first one in stock, else the first one that was used up. The list only contains
 * the first purchases, so the opened one may be missing.
 */
export const getCurrentPurchase = (
  purchases: readonly ProductPurchaseEdge[],
  opened: PurchaseRecord = {},
): PurchaseEdge | undefined => {
  const inStock = purchases.filter(({ node }) => isInStock(node));
  const isListed = purchases.some(({ node }) => node.id === opened.id);
  return (
    inStock.find(({ node }) => node.id === opened.id) ??
    (opened.id && !isListed && isInStock(opened) ? { node: opened } : undefined) ??
    inStock[0] ??
    purchases.find(({ node }) => isConsumed(node))
  );
};

/** Returns how much of the product is in the pantry: 1.5 if one of two packages is half empty. */
export function quantityIn(purchases: readonly PurchaseEdge[]) {
  const quantities = uniqueBy(purchases, ({ node }) => node.id ?? '')
    .filter(({ node }) => isInStock(node))
    .map(({ node }) => node.availableQuantity ?? 0);
  const sum = quantities.reduce((total, quantity) => total + quantity, 0);
  return Number(sum.toFixed(2));
}
