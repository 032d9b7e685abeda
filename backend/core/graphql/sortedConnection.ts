import { all, count } from '../database/database.ts';
import { named, type Sql, sql } from '../database/sql.ts';
import { refuse } from '../refusals/errors.ts';
import { type Page, pageSize } from './connections.ts';

type SortedList = {
  table: string;
  /** Selects `id` and `sortKey` of every row of the list; a key is never NULL. */
  sql: Sql;
  descending?: boolean;
};

/**
 * Returns one page of a list that is sorted by the database, however long the list is. A cursor
 * contains the position of the last row in the order, so that added or deleted rows don't shift the
 * next page.
 */
export function sortedConnection<Row extends { id: number }>(
  { table, sql: list, descending = false }: SortedList,
  page: Page = {},
) {
  const { after } = page;
  const size = pageSize(page);
  const [beyond, direction] = descending ? [sql`<`, sql`DESC`] : [sql`>`, sql`ASC`];
  const found = all<{ id: number; sortKey: string | number }>`
    SELECT id, sortKey FROM (${list}) ${after ? isBehind(after, beyond) : sql``}
    ORDER BY sortKey ${direction}, id ${direction} LIMIT ${size + 1}`;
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
      // After the last page the cursor stays the same: without one, the next call would start
      // again.
      endCursor: cursors.at(-1) ?? after ?? null,
      hasNextPage: found.length > size,
      hasPreviousPage: Boolean(after),
    },
    totalCount: () => count`FROM (${list})`,
  };
}

export const rowsInOrder = <Row>(table: string, ids: number[]) =>
  all<Row>`
    SELECT ${named(table)}.* FROM json_each(${ids}) AS wanted
    JOIN ${named(table)} ON ${named(table)}.id = wanted.value ORDER BY wanted.key`;

function isBehind(cursor: string, beyond: Sql) {
  try {
    const [sortKey, id] = JSON.parse(Buffer.from(cursor, 'base64url').toString());
    if (['string', 'number'].includes(typeof sortKey) && Number.isInteger(id)) {
      return sql`WHERE (sortKey, id) ${beyond} (${sortKey}, ${id})`;
    }
  } catch {
    // Any text that isn't a cursor is refused below.
  }
  return refuse('This is not a position in the list');
}
