import { useCallback, useMemo, useState } from 'react';
import { sendChangesNow } from '../core/data/connection';
import { triggerHapticFeedback } from '../platform/screen/haptics';
import type { ProductCardEdge } from '../products/catalog/productsCatalog';
import type { StoredPurchase } from '../products/purchaseRecord';
import { addToPantry, useNewPurchases } from './addToPantry';

type Product = ProductCardEdge['node'];
type Purchases = Readonly<Record<string, StoredPurchase | undefined>>;

const byProduct = (purchases: readonly StoredPurchase[]): Purchases =>
  Object.fromEntries(purchases.map(purchase => [purchase.product?.id, purchase]));

/**
 * Holds the pantry's purchases of the products in a list, which `PurchasesOfPage` reads, and lets
 * the user add products, if they like into one of the pantry's categories.
 */
export function useProductPurchases(pantryCategoryId?: string) {
  const [stored, setStored] = useState<Purchases>({});
  const [isLoading, setIsLoading] = useState(true);
  const unsaved = useNewPurchases();
  const purchases: Purchases = useMemo(() => ({ ...stored, ...unsaved }), [stored, unsaved]);

  const onRead = useCallback((held: readonly StoredPurchase[], gone: readonly StoredPurchase[]) => {
    const goneIds = new Set<string | undefined>(gone.map(({ id }) => id));
    setStored(known => {
      const left = Object.entries(known).filter(([, purchase]) => !goneIds.has(purchase?.id));
      return { ...Object.fromEntries(left), ...byProduct(held) };
    });
    // The list also works without them, because the back end checks what the pantry contains.
    setIsLoading(false);
  }, []);

  async function add(product: Product) {
    triggerHapticFeedback();
    // A removal that can still be undone is saved first.
    sendChangesNow();
    const { purchases: added = [] } = (await addToPantry([product], pantryCategoryId)) ?? {};
    for (const purchase of added) setStored(known => ({ ...known, [product.id]: purchase }));
  }

  return { purchases, isLoading, onRead, add };
}
