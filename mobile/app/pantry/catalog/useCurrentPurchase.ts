import { useFragment } from '@apollo/client/react';
import { useMemo } from 'react';
import { PURCHASE_FRAGMENT } from './fieldSets';

const cached = ({ id }: { id?: string }) =>
  id ? { __typename: 'PurchaseNode' as const, id } : null;

/** A purchase as its opener knew it, with all that has changed since, here or on another device. */
export function useCurrentPurchase<Purchase extends { id?: string }>(purchase: Purchase): Purchase {
  const { data } = useFragment({ fragment: PURCHASE_FRAGMENT, from: cached(purchase) });
  return { ...purchase, ...data };
}

export function useCurrentPurchases<Purchase extends { id?: string }>(
  purchases: readonly Purchase[],
): Purchase[] {
  const from = useMemo(() => purchases.map(cached), [purchases]);
  const { data } = useFragment({ fragment: PURCHASE_FRAGMENT, from });
  return useMemo(
    () => purchases.map((purchase, index) => ({ ...purchase, ...data[index] })),
    [purchases, data],
  );
}
