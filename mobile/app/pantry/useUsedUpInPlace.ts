import { useState } from 'react';
import { isConsumed, type StoredPurchase } from '../products/purchaseRecord';

type Row = { node: StoredPurchase };

function withUsedUp(before: readonly Row[], now: readonly Row[]) {
  const ids = new Set(now.map(({ node }) => node.id));
  const rows = [...now];
  for (const [place, row] of before.entries()) {
    if (isConsumed(row.node) && !ids.has(row.node.id)) rows.splice(place, 0, row);
  }
  return rows;
}

/**
 * Keeps purchases that the user has just used up in their place in the list, although the refreshed
 * data no longer contain them. So the user can restore them or buy them again. `clearUsedUp`
 * removes them.
 */
export function useUsedUpInPlace(edges: readonly Row[]) {
  const [{ read, rows }, setRows] = useState({ read: edges, rows: edges });
  if (read !== edges) setRows({ read: edges, rows: withUsedUp(rows, edges) });
  return { rows, clearUsedUp: () => setRows({ read: edges, rows: edges }) };
}
