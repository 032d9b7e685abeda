import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { useWhen } from '../../components/hooks/useWhen';
import type { PurchaseEdge, PurchaseRecord } from '../../products/purchaseRecord';
import { useFollowedPurchases } from '../catalog/useCurrentPurchase';
import { getVisibleOptions } from './productOptionsCards';

const NOTHING: readonly PurchaseEdge[] = [];

/**
 * Calls `unselect` with selected purchases that a housemate has used up or brought back since, so
 * that they no longer belong to the list. Others may only be on a page that hasn't been read yet.
 */
export function useUnselectGone(
  listed = NOTHING,
  belongs: (purchase: PurchaseRecord) => boolean,
  unselect: (gone: readonly PurchaseEdge[]) => void,
) {
  const selected = useSelector(getVisibleOptions).singleton?.selectedProducts;
  const missing = useMemo(() => {
    const there = new Set(listed.flatMap(({ node }) => (belongs(node) ? node.id : [])));
    return (selected ?? []).filter(({ id }) => !there.has(id));
  }, [selected, listed, belongs]);
  const gone = useFollowedPurchases(missing).filter(purchase => !belongs(purchase));
  useWhen(gone.length > 0, () => unselect(gone.map(node => ({ node }))));
}
