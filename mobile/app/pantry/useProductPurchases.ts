import { useEffect, useMemo, useState } from 'react';
import { sendChangesNow } from '../core/changes/sendChanges';
import { client } from '../core/graphql/client';
import { triggerHapticFeedback } from '../platform/screen/haptics';
import type { ProductCardEdge } from '../products/catalog/productsCatalog';
import { PURCHASE_FRAGMENT } from '../products/catalog/purchaseFields';
import { usePurchasesOfProducts } from '../products/catalog/usePurchasesOfProducts';
import { type StoredPurchase, USED_UP } from '../products/purchaseRecord';
import { addToPantry, useNewPurchases } from './addToPantry';

type Product = ProductCardEdge['node'];
type Purchases = Readonly<Record<string, StoredPurchase | undefined>>;

/**
 * Reads the pantry's purchases of the products in a list, and lets the user add products, if they like
 * into one of the pantry's categories.
 */
export function useProductPurchases(products?: readonly Product[], pantryCategoryId?: string) {
  const productIds = useMemo(() => products?.map(({ id }) => id) ?? [], [products]);
  const { data, previousData, error } = usePurchasesOfProducts(productIds);
  const [stored, setStored] = useState<Purchases>({});
  const [isLoading, setIsLoading] = useState(true);
  const unsaved = useNewPurchases();
  const purchases: Purchases = useMemo(() => ({ ...stored, ...unsaved }), [stored, unsaved]);

  useEffect(() => {
    const held = data?.purchasesByProductIds.edges ?? [];
    const byProduct = held.map(({ node }) => [node.product?.id, node]);
    setStored(known => ({ ...known, ...Object.fromEntries(byProduct) }));
    // The list also works without them, because the back end checks what the pantry contains.
    if (data || error || products?.length === 0) setIsLoading(false);
  }, [data, error, products]);

  // Products that a newer answer lacks have been used up, perhaps by another member.
  useEffect(() => {
    if (!data) return;
    const held = new Set(data.purchasesByProductIds.edges.map(({ node }) => node.product?.id));
    for (const { node } of previousData?.purchasesByProductIds.edges ?? []) {
      const productId = node.product?.id ?? '';
      if (held.has(productId) || !productIds.includes(productId)) continue;
      client.writeFragment({ fragment: PURCHASE_FRAGMENT, data: { ...node, ...USED_UP } });
    }
  }, [data, previousData, productIds]);

  async function add(product: Product) {
    triggerHapticFeedback();
    // A removal that can still be undone is saved first.
    sendChangesNow();
    const { purchases: added = [] } = (await addToPantry([product], pantryCategoryId)) ?? {};
    for (const purchase of added) setStored(known => ({ ...known, [product.id]: purchase }));
  }

  return { purchases, isLoading, add };
}
