import type { FieldPolicy, Reference } from '@apollo/client';

type Connection = {
  edges: { node: Reference }[];
  pageInfo: { endCursor: string | null };
};

/**
 * Merges the pages of a list in the cache. Each row appears once, at its earlier place. A repeated
 * page adds nothing, and the first page replaces the list.
 */
export const PAGED_LIST: FieldPolicy<Connection> = {
  merge(known, next, { args }) {
    if (!known || !args?.after) return next;
    if (next.pageInfo.endCursor === known.pageInfo.endCursor) return known;
    const rows = new Map<string, Connection['edges'][number]>();
    for (const edge of [...known.edges, ...next.edges]) {
      if (!rows.has(edge.node.__ref)) rows.set(edge.node.__ref, edge);
    }
    return { ...known, edges: [...rows.values()], pageInfo: next.pageInfo };
  },
};
