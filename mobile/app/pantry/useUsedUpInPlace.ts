import { useState } from 'react';
import { NEVER_SAVED } from '../core/data/change';
import { useSavedIds } from '../core/data/unsent';
import { isConsumed, type StoredPurchase } from '../products/purchaseRecord';

type Row = { node: StoredPurchase };
/** What is bought without a connection gets its final id later. */
type SavedIds = ReturnType<typeof useSavedIds>;

function withUsedUp(before: readonly Row[], now: readonly Row[], savedIds: SavedIds) {
  const idOf = ({ node }: Row) => savedIds[node.id] ?? node.id;
  const ids = new Set(now.map(idOf));
  const rows = [...now];
  for (const [place, row] of before.entries()) {
    const id = idOf(row);
    if (!isConsumed(row.node) || ids.has(id) || id === NEVER_SAVED) continue;
    // Others may have changed what stands above, so the row follows its neighbour.
    const neighbour = before.slice(0, place).findLast(former => ids.has(idOf(former)));
    const neighbourId = neighbour && idOf(neighbour);
    rows.splice(rows.findIndex(({ node }) => node.id === neighbourId) + 1, 0, {
      node: { ...row.node, id },
    });
    ids.add(id);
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
