type Connection = {
  edges: { node: { id: string } }[];
  pageInfo: { endCursor: string | null };
};

/** The list with its next page: every row once, at its earlier place. A repeated page adds nothing. */
export function appendPage<List extends Connection>(known: List, next: List): List {
  if (next.pageInfo.endCursor === known.pageInfo.endCursor) return known;
  const rows = new Map<string, List['edges'][number]>();
  for (const edge of [...known.edges, ...next.edges]) {
    if (!rows.has(edge.node.id)) rows.set(edge.node.id, edge);
  }
  return { ...known, edges: [...rows.values()], pageInfo: next.pageInfo };
}
