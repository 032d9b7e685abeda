import { useMemo } from 'react';
import { isSaved } from '../../core/data/change';
import { useQuery, useRecord, useRecords } from '../../core/data/read';
import { useIdsOf } from '../../core/data/unsent';
import { PURCHASES_BY_IDS_QUERY } from '../../products/catalog/productPurchasesCatalog';
import { purchaseRecordGQL } from '../../products/catalog/purchaseFields';
import { isInStock, type PurchaseRecord, USED_UP } from '../../products/purchaseRecord';

/** Lists know more fields of a product, and a receipt can tell which milk was bought. */
function withNews<Purchase extends PurchaseRecord>(purchase: Purchase, now: PurchaseRecord) {
  const product =
    now.product?.id === purchase.product?.id
      ? { ...purchase.product, ...now.product }
      : now.product;
  return { ...purchase, ...now, ...(now.product && { product }) };
}

/** Returns the given purchase with all later changes, whether made here or on another device. */
export function useCurrentPurchase<Purchase extends PurchaseRecord>(purchase: Purchase): Purchase {
  return withNews(purchase, useRecord(purchaseRecordGQL, purchase.id));
}

/**
 * Like `useCurrentPurchase`, for a sheet: the purchase stays up to date even after it has left the
 * list from which the sheet was opened. One that was deleted can't be brought back.
 */
export function useFollowedPurchase(purchase: PurchaseRecord) {
  const [openedId, savedId] = useIdsOf(purchase.id ?? '');
  const id = savedId ?? openedId;
  const current = useCurrentPurchase({ ...purchase, id });
  const { data } = useQuery(PURCHASES_BY_IDS_QUERY, {
    variables: { ids: [id] },
    skip: !id || !isSaved(id),
  });
  // A line of a receipt stays on it after it was deleted from the pantry.
  const isOnlyOnReceipt = isInStock(purchase) && current.status === 'PENDING';
  const isDeleted = data?.purchases.edges.length === 0 || isOnlyOnReceipt;
  return { purchase: isDeleted ? { ...current, ...USED_UP } : current, isDeleted };
}

const idOf = ({ id }: { id: string }) => id;

/** Like `useFollowedPurchase`, for a sheet with several purchases. */
export function useFollowedPurchases<Purchase extends { id: string }>(
  purchases: readonly Purchase[],
) {
  const now = useRecords(purchaseRecordGQL, purchases.map(idOf));
  const { data } = useQuery(PURCHASES_BY_IDS_QUERY, {
    variables: { ids: purchases.map(idOf) },
    skip: purchases.length === 0,
  });
  return useMemo(() => {
    const stored = data && new Set(data.purchases.edges.map(({ node }) => node.id));
    return purchases.map((purchase, index) => ({
      ...withNews(purchase, now[index]),
      ...(stored && !stored.has(purchase.id) && USED_UP),
    }));
  }, [purchases, now, data]);
}
