import DataLoader from 'dataloader';
import { all } from './database.ts';
import { named, type Sql } from './sql.ts';

type InHousehold = { householdId: number };

// Table and column names come from the code, never from a request.

/**
 * Returns a loader that reads in few calls what the resolvers of an answer ask for one by one.
 * Nothing is cached for later answers.
 */
export const batchLoader = <Key, Found>(read: (keys: readonly Key[]) => Found[]) =>
  new DataLoader<Key, Found>(async keys => read(keys), { cache: false });

const idsIn = (ids: readonly number[]) => [...new Set(ids)];

/** Reads rows by an id to which another row refers, so each of them exists. */
export function rowLoader<Row extends { id: number }>(table: string) {
  const loader = batchLoader<number, Row | undefined>(ids => {
    const rows = all<Row>`SELECT * FROM ${named(table)} WHERE id IN ${idsIn(ids)}`;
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

/**
 * Reads rows by their ids, but only those that the user's household may see. The others are missing,
 * as if they were deleted.
 */
export function visibleRowLoader<Row extends { id: number }>(
  table: string,
  visibleTo: (householdId: number) => Sql,
) {
  const loader = batchLoader<{ id: number; householdId: number }, Row | undefined>(wanted => {
    const found = new Map<number, Map<number, Row>>();
    for (const [householdId, keys] of Map.groupBy(wanted, key => key.householdId)) {
      const ids = idsIn(keys.map(({ id }) => id));
      const rows = all<Row>`
        SELECT * FROM ${named(table)} WHERE ${visibleTo(householdId)} AND id IN ${ids}`;
      found.set(householdId, new Map(rows.map(row => [row.id, row])));
    }
    return wanted.map(({ id, householdId }) => found.get(householdId)?.get(id));
  });
  /**
   * Promises a row for an id that is never null: lists leave out the rows that refer to something
   * that the user may not see.
   */
  function load(member: InHousehold, id: number): Promise<Row>;
  function load(
    member: InHousehold,
    id: number | null | undefined,
  ): Promise<Row | undefined> | null;
  function load({ householdId }: InHousehold, id: number | null | undefined) {
    return id == null ? null : loader.load({ id, householdId });
  }
  return load;
}

/** Reads the rows that belong to other rows. The SQL also selects these as `ownerId`. */
export function childLoader<Row>(rowsOf: (ownerIds: number[]) => Sql) {
  const loader = batchLoader<number, Row[]>(ids => {
    const rows = all<Row & { ownerId: number }>`${rowsOf(idsIn(ids))}`;
    const byOwner = Map.groupBy(rows, row => row.ownerId);
    return ids.map(id => byOwner.get(id) ?? []);
  });
  return (ownerId: number) => loader.load(ownerId);
}
