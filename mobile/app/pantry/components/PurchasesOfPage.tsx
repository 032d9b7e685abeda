import { useEffect } from 'react';
import { usePurchasesOfProducts } from '../../products/catalog/usePurchasesOfProducts';
import { isInStock, type StoredPurchase } from '../../products/purchaseRecord';

type Props = {
  productIds: string[];
  /**
   * Receives what the pantry contains, and what it contained until this answer. After a
   * failure, both are empty.
   */
  onRead: (held: readonly StoredPurchase[], gone: readonly StoredPurchase[]) => void;
};

/**
 * Reads which products on one page of a list are in the pantry. Other pages aren't read again for
 * it.
 */
export function PurchasesOfPage({ productIds, onRead }: Props) {
  const { data, previousData, error } = usePurchasesOfProducts(productIds);

  useEffect(() => {
    if (!data && !error) return;
    const held = data?.purchasesByProductIds.edges.map(({ node }) => node) ?? [];
    const heldProductIds = new Set(held.map(({ product }) => product?.id));
    const known = data ? previousData?.purchasesByProductIds.edges : undefined;
    // What the user has just removed is used up already, and can be brought back.
    const gone = (known ?? [])
      .map(({ node }) => node)
      .filter(isInStock)
      .filter(({ product }) => productIds.includes(product?.id ?? ''))
      .filter(({ product }) => !heldProductIds.has(product?.id));
    onRead(held, gone);
  }, [data, previousData, error, productIds, onRead]);

  return null;
}
