import { type Page, pageSize } from './connections.ts';
import { all, count, type Value } from './database.ts';
import { refuse } from './errors.ts';

type SortedList = {
  table: string;
  /** Selects `id` and `sortKey` of every row of the list; a key is never NULL. */
  sql: string;
  values: Value[];
  descending?: boolean;
};

/**
 * One page of a list that the database sorts and cuts, however long it is.
 * A cursor holds the last row's place in the order, so rows that come and go don't shift the next page.
 */
export function sortedConnection<Row extends { id: number }>(
  { table, sql, values, descending = false }: SortedList,
  page: Page = {},
) {
  const { after } = page;
  const size = pageSize(page);
  const [beyond, direction] = descending ? ['<', 'DESC'] : ['>', 'ASC'];
  const found = all<{ id: number; sortKey: string | number }>(
    `SELECT id, sortKey FROM (${sql}) ${after ? `WHERE (sortKey, id) ${beyond} (?, ?)` : ''}
     ORDER BY sortKey ${direction}, id ${direction} LIMIT ?`,
    ...values,
    ...(after ? placeOf(after) : []),
    size + 1,
  );
  const shown = found.slice(0, size);
  const rows = rowsInOrder<Row>(
    table,
    shown.map(({ id }) => id),
  );
  const cursors = shown.map(({ id, sortKey }) =>
    Buffer.from(JSON.stringify([sortKey, id])).toString('base64url'),
  );
  return {
    edges: rows.map((node, index) => ({ node, cursor: cursors[index] })),
    pageInfo: {
      startCursor: cursors[0] ?? null,
      // After the last page the cursor stays the same: without one, the next call would start again.
      endCursor: cursors.at(-1) ?? after ?? null,
      hasNextPage: found.length > size,
      hasPreviousPage: Boolean(after),
    },
    totalCount: () => count(`FROM (${sql})`, ...values),
  };
}

export const rowsInOrder = <Row>(table: string, ids: number[]) =>
  all<Row>(
    `SELECT ${table}.* FROM json_each(?) AS wanted JOIN ${table} ON ${table}.id = wanted.value
     ORDER BY wanted.key`,
    JSON.stringify(ids),
  );

function placeOf(cursor: string): [string | number, number] {
  try {
    const [sortKey, id] = JSON.parse(Buffer.from(cursor, 'base64url').toString());
    if (['string', 'number'].includes(typeof sortKey) && Number.isInteger(id)) return [sortKey, id];
  } catch {
    // Refused below, like any other text that is no cursor.
  }
  return refuse('This is no place in the list');
}
