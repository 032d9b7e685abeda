import { useEffect, useMemo, useRef, useState } from 'react';
import { sendChangesNow } from '../core/changes/sendChanges';
import { logError } from '../core/logging/log';
import { triggerHapticFeedback } from '../platform/screen/haptics';
import type { ProductCardEdge } from '../products/catalog/productsCatalog';
import { readPurchasesOfProducts } from '../products/catalog/usePurchasesOfProducts';
import type { StoredPurchase } from '../products/purchaseRecord';
import { addToPantry, useNewPurchases } from './addToPantry';

type Product = ProductCardEdge['node'];
type Purchases = Readonly<Record<string, StoredPurchase | undefined>>;

/**
 * Reads the pantry's purchases of the products in a list, and lets the user add products, if they like
 * into one of the pantry's categories.
 */
export function useProductPurchases(products?: readonly Product[], pantryCategoryId?: string) {
  const [stored, setStored] = useState<Purchases>({});
  const [isLoading, setIsLoading] = useState(true);
  const askedFor = useRef(new Set<string>());
  const unsaved = useNewPurchases();
  const purchases: Purchases = useMemo(() => ({ ...stored, ...unsaved }), [stored, unsaved]);

  const setPurchase = (productId: string, purchase: StoredPurchase) =>
    setStored(known => ({ ...known, [productId]: purchase }));

  async function read(productIds: string[]) {
    try {
      for (const purchase of await readPurchasesOfProducts(productIds)) {
        if (purchase.product) setPurchase(purchase.product.id, purchase);
      }
    } catch (error) {
      // The list still works without them, because the back end checks what the pantry contains.
      logError(error);
    }
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when another page has arrived
  useEffect(() => {
    if (!products) return;
    const isNew = ({ id }: Product) => !askedFor.current.has(id);
    const productIds = products.filter(isNew).map(({ id }) => id);
    for (const id of productIds) askedFor.current.add(id);
    const reading = productIds.length > 0 ? read(productIds) : Promise.resolve();
    reading.then(() => setIsLoading(false));
  }, [products]);

  async function add(product: Product) {
    triggerHapticFeedback();
    // A removal that can still be undone is saved first.
    sendChangesNow();
    const { purchases: added = [] } = (await addToPantry([product], pantryCategoryId)) ?? {};
    for (const purchase of added) setPurchase(product.id, purchase);
  }

  return { purchases, isLoading, add };
}
