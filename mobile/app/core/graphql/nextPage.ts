import type { FieldPolicy, Reference } from '@apollo/client';

type Connection<Edge> = { edges: Edge[]; pageInfo: { endCursor: string | null } };

function joinEdges<Edge>(edges: Edge[], keyOf: (edge: Edge) => string) {
  const rows = new Map<string, Edge>();
  for (const edge of edges) {
    const key = keyOf(edge);
    if (!rows.has(key)) rows.set(key, edge);
  }
  return [...rows.values()];
}

const isSamePage = (known: Connection<unknown>, next: Connection<unknown>) =>
  next.pageInfo.endCursor === known.pageInfo.endCursor;

/** The list with its next page: every row once, at its earlier place. A repeated page adds nothing. */
export function appendPage<List extends Connection<{ node: { id: string } }>>(
  known: List,
  next: List,
): List {
  if (isSamePage(known, next)) return known;
  const edges = joinEdges([...known.edges, ...next.edges], ({ node }) => node.id);
  return { ...known, edges, pageInfo: next.pageInfo };
}

/**
 * The same, done by the cache itself. It is for lists of hundreds of rows: with `appendPage` every
 * new page has all earlier ones written again, in the middle of scrolling.
 */
export const LONG_LIST: FieldPolicy<Connection<{ node: Reference }>> = {
  merge(known, next, { args }) {
    if (!known || !args?.after) return next;
    if (isSamePage(known, next)) return known;
    const edges = joinEdges([...known.edges, ...next.edges], ({ node }) => node.__ref);
    return { ...known, edges, pageInfo: next.pageInfo };
  },
};
