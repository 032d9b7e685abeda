import { useFragment } from '@apollo/client/react';
import { PURCHASE_FRAGMENT } from './cachedPurchases';

/** A purchase as its opener knew it, with all that has changed since, here or on another device. */
export function useCurrentPurchase<Purchase extends { id?: string }>(purchase: Purchase): Purchase {
  const { data } = useFragment({
    fragment: PURCHASE_FRAGMENT,
    from: purchase.id ? { __typename: 'PurchaseNode', id: purchase.id } : null,
  });
  return { ...purchase, ...data };
}
