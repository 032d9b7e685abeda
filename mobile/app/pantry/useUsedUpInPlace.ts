import { useState } from 'react';
import { NEVER_SAVED } from '../core/changes/newIds';
import { useSavedIds } from '../core/changes/useUnsent';
import { isConsumed, type StoredPurchase } from '../products/purchaseRecord';

type Row = { node: StoredPurchase };
/** What is bought without a connection gets its final id later. */
type SavedIds = ReturnType<typeof useSavedIds>;

function withUsedUp(before: readonly Row[], now: readonly Row[], savedIds: SavedIds) {
  const ids = new Set(now.map(({ node }) => node.id));
  const rows = [...now];
  for (const [place, { node }] of before.entries()) {
    const id = savedIds[node.id] ?? node.id;
    if (!isConsumed(node) || ids.has(id) || id === NEVER_SAVED) continue;
    rows.splice(place, 0, { node: { ...node, id } });
  }
  return rows;
}

/**
 * Keeps purchases that the user has just used up in their place in the list, although the refreshed
 * data no longer contain them. So the user can restore them or buy them again. `clearUsedUp`
 * removes them.
 */
export function useUsedUpInPlace(edges: readonly Row[]) {
  const savedIds = useSavedIds();
  const [{ read, rows }, setRows] = useState({ read: edges, rows: edges });
  if (read !== edges) setRows({ read: edges, rows: withUsedUp(rows, edges, savedIds) });
  return { rows, clearUsedUp: () => setRows({ read: edges, rows: edges }) };
}
