import type { FieldPolicy } from '@apollo/client';

type Connection = {
  /** The cache holds a reference to the node, or in answers that are kept whole the node itself. */
  edges: { node: { __ref: string } | { id: string } }[];
  pageInfo: { endCursor: string | null };
};

const idOf = ({ node }: Connection['edges'][number]) => ('__ref' in node ? node.__ref : node.id);

/** Each row appears once, at its earlier place. */
export function withNextPage(known: Connection, next: Connection): Connection {
  // A repeated page adds nothing, nor does an empty one: what stood there has been deleted.
  if (next.pageInfo.endCursor === known.pageInfo.endCursor) {
    return { ...known, pageInfo: next.pageInfo };
  }
  const rows = new Map<string, Connection['edges'][number]>();
  for (const edge of [...known.edges, ...next.edges]) {
    if (!rows.has(idOf(edge))) rows.set(idOf(edge), edge);
  }
  return { ...known, edges: [...rows.values()], pageInfo: next.pageInfo };
}

/** Merges the pages of a list in the cache. The first page replaces the list. */
export const PAGED_LIST: FieldPolicy<Connection> = {
  merge: (known, next, { args }) => (known && args?.after ? withNextPage(known, next) : next),
};
