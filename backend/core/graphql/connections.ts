export type Page = { first?: number | null; after?: string | null };

/** Returns a list that is always short enough for one page. */
export const wholeList = <Node>(nodes: Node[]) => ({ edges: nodes.map(node => ({ node })) });

/**
 * A device reads a list again at the length that it shows, and would lose the rows beyond this. A
 * large family has 2000 purchases in stock.
 */
const MOST_PER_PAGE = 2000;

export const pageSize = ({ first }: Page) =>
  Math.min(Math.max(first ?? MOST_PER_PAGE, 0), MOST_PER_PAGE);

/**
 * Returns a list, or the requested page of it, as `edges`, `pageInfo` and `totalCount`. A cursor
 * names a row, so that rows added before it don't shift the next page.
 */
export function connection<Node extends { id?: unknown }>(nodes: Node[], page?: Page) {
  const after = page?.after;
  const start = after ? placeAfter(nodes, after) : 0;
  const end = page ? Math.min(nodes.length, start + pageSize(page)) : nodes.length;
  const edges = nodes
    .slice(start, end)
    .map((node, index) => ({ node, cursor: `${start + index}:${node.id ?? ''}` }));
  return {
    edges,
    pageInfo: {
      startCursor: edges[0]?.cursor ?? null,
      // After the last page the cursor stays the same. Without a cursor, the next call would start
      // from the beginning.
      endCursor: edges.at(-1)?.cursor ?? after ?? null,
      hasNextPage: end < nodes.length,
      hasPreviousPage: start > 0,
    },
    totalCount: nodes.length,
  };
}

function placeAfter(nodes: { id?: unknown }[], cursor: string) {
  const [index, id] = cursor.split(':');
  const found = id ? nodes.findIndex(node => String(node.id) === id) : -1;
  return found >= 0 ? found + 1 : Number(index) + 1 || 0;
}
