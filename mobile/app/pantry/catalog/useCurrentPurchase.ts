import { useFragment } from '@apollo/client/react';
import { useMemo } from 'react';
import { isSaved } from '../../core/data/change';
import { useQuery } from '../../core/data/read';
import { useIdsOf } from '../../core/data/unsent';
import { PURCHASES_BY_IDS_QUERY } from '../../products/catalog/productPurchasesCatalog';
import { PURCHASE_FRAGMENT } from '../../products/catalog/purchaseFields';
import { type PurchaseRecord, USED_UP } from '../../products/purchaseRecord';

const cached = ({ id }: { id?: string }) =>
  id ? { __typename: 'PurchaseNode' as const, id } : null;

/** Returns the given purchase with all later changes, whether made here or on another device. */
export function useCurrentPurchase<Purchase extends { id?: string }>(purchase: Purchase): Purchase {
  const { data } = useFragment({ fragment: PURCHASE_FRAGMENT, from: cached(purchase) });
  return { ...purchase, ...data };
}

/**
 * A receipt can tell which milk was bought, and somebody can rename a product. Lists
 * know more fields of it.
 */
function productNow({ product: opened }: PurchaseRecord, { product }: PurchaseRecord) {
  if (!product) return opened;
  return product.id === opened?.id ? { ...opened, ...product } : product;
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
  const isDeleted = data?.purchases.edges.length === 0;
  const stored = data?.purchases.edges[0]?.node;
  const followed: PurchaseRecord = {
    ...current,
    ...(stored && {
      pantrycategorySet: stored.pantrycategorySet,
      product: productNow(purchase, stored),
    }),
    ...(isDeleted && USED_UP),
  };
  return { purchase: followed, isDeleted };
}

function useCurrentPurchases<Purchase extends { id?: string }>(
  purchases: readonly Purchase[],
): Purchase[] {
  const from = useMemo(() => purchases.map(cached), [purchases]);
  const { data } = useFragment({ fragment: PURCHASE_FRAGMENT, from });
  return useMemo(
    () => purchases.map((purchase, index) => ({ ...purchase, ...data[index] })),
    [purchases, data],
  );
}

/** Like `useFollowedPurchase`, for a sheet with several purchases. */
export function useFollowedPurchases<Purchase extends { id: string }>(
  purchases: readonly Purchase[],
) {
  const current = useCurrentPurchases(purchases);
  const { data } = useQuery(PURCHASES_BY_IDS_QUERY, {
    variables: { ids: purchases.map(({ id }) => id) },
    skip: purchases.length === 0,
  });
  return useMemo(() => {
    const stored = data && new Set(data.purchases.edges.map(({ node }) => node.id));
    return current.map(purchase =>
      stored && !stored.has(purchase.id) ? { ...purchase, ...USED_UP } : purchase,
    );
  }, [current, data]);
}
