import { useState } from 'react';
import { NEVER_SAVED } from '../core/data/change';
import { recordsNow } from '../core/data/read';
import { useSavedIds } from '../core/data/unsent';
import { PURCHASE_FRAGMENT } from '../products/catalog/purchaseFields';
import { isConsumed, type StoredPurchase } from '../products/purchaseRecord';

type Row = { node: StoredPurchase };
/** What is bought without a connection gets its final id later. */
type SavedIds = ReturnType<typeof useSavedIds>;

/** Returns the rows as the device knows them now, although the list no longer contains all. */
function asTheyAre(rows: readonly Row[], savedIds: SavedIds): Row[] {
  const states = recordsNow(
    PURCHASE_FRAGMENT,
    rows.map(({ node }) => node.id),
  );
  return rows.map(({ node }, index) => ({
    node: { ...node, ...states[index], id: savedIds[node.id] ?? node.id },
  }));
}

function withUsedUp(before: readonly Row[], now: readonly Row[], savedIds: SavedIds) {
  const ids = new Set(now.map(({ node }) => savedIds[node.id] ?? node.id));
  const isGone = ({ node }: Row) => !ids.has(savedIds[node.id] ?? node.id);
  if (!before.some(isGone)) return now;
  const rows = [...now];
  const former = asTheyAre(before, savedIds);
  for (const [place, row] of former.entries()) {
    const { id } = row.node;
    if (!isConsumed(row.node) || ids.has(id) || id === NEVER_SAVED) continue;
    // Others may have changed what stands above, so the row follows its neighbour.
    const neighbour = former.slice(0, place).findLast(({ node }) => ids.has(node.id));
    const isNeighbour = ({ node }: Row) => (savedIds[node.id] ?? node.id) === neighbour?.node.id;
    rows.splice(rows.findIndex(isNeighbour) + 1, 0, row);
    ids.add(id);
  }
  return rows;
}

/**
 * Returns the rows of a list that was just opened. It may not know yet what was used up a moment
 * before, such as purchases that the user had selected.
 */
const withoutUsedUpBefore = (edges: readonly Row[]): readonly Row[] => {
  const now = asTheyAre(edges, {});
  return edges.filter(({ node }, place) => isConsumed(node) || !isConsumed(now[place].node));
};

/**
 * Keeps purchases that the user has just used up in their place in the list, although the refreshed
 * data no longer contain them. So the user can restore them or buy them again. `clearUsedUp`
 * removes them.
 */
export function useUsedUpInPlace(edges: readonly Row[]) {
  const savedIds = useSavedIds();
  const [{ read, rows }, setRows] = useState(() => ({
    read: edges,
    rows: withoutUsedUpBefore(edges),
  }));
  if (read !== edges) setRows({ read: edges, rows: withUsedUp(rows, edges, savedIds) });
  return { rows, clearUsedUp: () => setRows({ read: edges, rows: edges }) };
}
