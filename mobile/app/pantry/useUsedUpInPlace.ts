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
 * A list of the pantry that is read again no longer holds what the user has just used up. Here it stays
 * in its place, to be taken back or bought again, until `clearUsedUp`.
 */
export function useUsedUpInPlace(edges: readonly Row[]) {
  const [{ read, rows }, setRows] = useState({ read: edges, rows: edges });
  if (read !== edges) setRows({ read: edges, rows: withUsedUp(rows, edges) });
  return { rows, clearUsedUp: () => setRows({ read: edges, rows: edges }) };
}
