import type { ShelfChange } from './shelfChanges';

type Placed = { node: { id: string; isActive: boolean; position?: number | null } };

/**
 * Sorts the shelves with these ids. Others, which a housemate may have added, keep their places.
 */
function inOrder<Edge extends Placed>(edges: readonly Edge[], ids: readonly string[]) {
  const isSorted = ({ node }: Edge) => ids.includes(node.id);
  const sorted = edges
    .filter(isSorted)
    .sort((one, other) => ids.indexOf(one.node.id) - ids.indexOf(other.node.id));
  return edges.map(edge => (isSorted(edge) ? (sorted.shift() ?? edge) : edge));
}

function placed<Edge extends Placed>(edge: Edge, isActive: boolean, position: number | null) {
  const { node } = edge;
  const isThere = node.isActive === isActive && node.position === position;
  return isThere ? edge : { ...edge, node: { ...node, isActive, position } };
}

/** New ones have the highest ids, once they are saved. */
const ageOrder = ({ node }: Placed) => Number(node.id) || Number.MAX_SAFE_INTEGER;

/**
 * Returns a list of shelves after these changes: first the visible ones in their order, then the
 * hidden ones.
 */
export function shelvesAfter<Edge extends Placed>(
  edges: readonly Edge[],
  changes: readonly ShelfChange[],
) {
  let shown = edges.filter(({ node }) => node.isActive);
  let hidden = edges.filter(({ node }) => !node.isActive);
  for (const change of changes) {
    if (change.type === 'order') {
      shown = inOrder(shown, change.ids);
      continue;
    }
    const isOther = ({ node }: Edge) => node.id !== change.id;
    const edge = [...shown, ...hidden].find(({ node }) => node.id === change.id);
    if (!edge) continue;
    const place = shown.indexOf(edge);
    shown = shown.filter(isOther);
    hidden = hidden.filter(isOther);
    if (change.type === 'removal') continue;
    const { isActive = place >= 0, position } = change.changed;
    if (isActive) shown.splice(position ?? Math.max(place, 0), 0, edge);
    else hidden.push(edge);
  }
  return [
    ...shown.map((edge, position) => placed(edge, true, position)),
    ...hidden
      .sort((one, other) => ageOrder(one) - ageOrder(other))
      .map(edge => placed(edge, false, null)),
  ];
}
