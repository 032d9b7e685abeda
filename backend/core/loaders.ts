import DataLoader from 'dataloader';
import { all } from './database.ts';

// What an answer asks for row by row is read with one query. Nothing is kept: the next answer reads
// again. Table and column names come from the code, never from a request.
const collect = <Found>(read: (ids: readonly number[]) => Found[]) =>
  new DataLoader<number, Found>(async ids => read(ids), { cache: false });

const idsIn = (ids: readonly number[]) => JSON.stringify([...new Set(ids)]);

/** Reads rows of a table by an id that another row refers to, so that it exists. */
export function rowLoader<Row extends { id: number }>(table: string) {
  const loader = collect<Row | undefined>(ids => {
    const rows = all<Row>(
      `SELECT * FROM ${table} WHERE id IN (SELECT value FROM json_each(?))`,
      idsIn(ids),
    );
    const byId = new Map(rows.map(row => [row.id, row]));
    return ids.map(id => byId.get(id));
  });
  function load(id: number): Promise<Row>;
  function load(id: number | null | undefined): Promise<Row> | null;
  function load(id: number | null | undefined) {
    return id == null ? null : loader.load(id);
  }
  return load;
}

/** Reads the rows that hang from another row; `sql` takes the owners’ ids as JSON and selects `ownerId`. */
export function childLoader<Row>(sql: string) {
  const loader = collect<Row[]>(ids => {
    const rows = all<Row & { ownerId: number }>(sql, idsIn(ids));
    const byOwner = Map.groupBy(rows, row => row.ownerId);
    return ids.map(id => byOwner.get(id) ?? []);
  });
  return (ownerId: number) => loader.load(ownerId);
}
