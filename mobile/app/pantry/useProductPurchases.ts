import { useEffect, useRef, useState } from 'react';
import { change } from '../core/changes/change';
import { sendChangesNow } from '../core/changes/sendChanges';
import { logError } from '../core/logging/log';
import dayjs from '../core/utils/dayjs';
import { triggerHapticFeedback } from '../platform/screen/haptics';
import type { ProductCardEdge } from '../products/catalog/productsCatalog';
import { readPurchasesOfProducts } from '../products/catalog/usePurchasesOfProducts';
import type { StoredPurchase } from '../products/purchaseRecord';
import { changeQuantity, NEW_PURCHASE } from './changePurchases';

type Product = ProductCardEdge['node'];

/**
 * After a tap on "add", the purchase exists only on this device until the back end has answered.
 */
export type ListedPurchase = StoredPurchase & { optimisticPurchase?: true };

const pendingPurchase = (product: Product): ListedPurchase => ({
  id: `pending_${product.id}`,
  product,
  status: 'IN_STOCK',
  availableQuantity: 1,
  recordedAt: dayjs().format('YYYY-MM-DD HH:mm'),
  optimisticPurchase: true,
});

type Purchases = Readonly<Record<string, ListedPurchase | undefined>>;

/** Reads the pantry's purchases of the products in a list, and lets the user add products. */
export function useProductPurchases(products?: readonly Product[]) {
  const [purchases, setPurchases] = useState<Purchases>({});
  const [isLoading, setIsLoading] = useState(true);
  const askedFor = useRef(new Set<string>());
  const latest = useRef(purchases);

  const setPurchase = (productId: string, purchase?: ListedPurchase) => {
    latest.current = { ...latest.current, [productId]: purchase };
    setPurchases(latest.current);
  };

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

  /** The user may have changed the quantity while the purchase was being created. */
  function settle(productId: string, created: ListedPurchase) {
    const { availableQuantity } = latest.current[productId] ?? {};
    setPurchase(productId, created);
    if (!availableQuantity || availableQuantity === created.availableQuantity) return;
    changeQuantity(created.id, availableQuantity, created.availableQuantity ?? 1);
  }

  async function add(product: Product) {
    triggerHapticFeedback();
    setPurchase(product.id, pendingPurchase(product));
    // The back end would refuse the product while its removal isn't saved.
    await sendChangesNow().done;
    const { purchase } = (await change(NEW_PURCHASE, product.id)) ?? {};
    if (purchase) return settle(product.id, purchase);
    setPurchase(product.id);
    // Another member may have added the product since the list was read.
    read([product.id]);
  }

  function changePending(productId: string, availableQuantity: number) {
    const purchase = latest.current[productId];
    if (purchase?.optimisticPurchase) setPurchase(productId, { ...purchase, availableQuantity });
  }

  return { purchases, isLoading, add, changePending, removePending: setPurchase };
}
