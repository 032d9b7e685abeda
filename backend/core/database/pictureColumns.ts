import { joined, named, type Sql, sql } from './sql.ts';

const kept: string[] = [];
const selects: Sql[] = [];
const selectsOfRead: Sql[] = [];

/**
 * Say beside a table's definition which of its columns hold pictures that people have sent. All
 * others are deleted after some days.
 */
export function keepPicturesIn(table: string, ...columns: string[]) {
  for (const column of columns) {
    kept.push(`${table}.${column}`);
    const file = named(column);
    selects.push(sql`SELECT ${file} FROM ${named(table)} WHERE ${file} NOT NULL`);
  }
}

/** The same for a column with a list of pictures, in JSON, that wait to be read. */
export function keepPicturesListedIn(table: string, column: string) {
  kept.push(`${table}.${column}`);
  selectsOfRead.push(sql`SELECT value FROM ${named(table)}, json_each(${named(column)})`);
}

/** Selects the pictures that something shows. */
export const picturesShown = () => joined(selects, ' UNION ALL ');

/** Selects these, and those that wait to be read. */
export const picturesInUse = () => joined([...selects, ...selectsOfRead], ' UNION ALL ');

export const columnsWithPictures = (): readonly string[] => kept;
