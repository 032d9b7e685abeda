import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite';
import { settings } from './settings.ts';

mkdirSync(settings.dataDir, { recursive: true });

/** Another process may be writing, such as the one that seeds a large pantry: a change waits its turn. */
const MOST_MILLISECONDS_TO_WAIT = 5000;

export const db = new DatabaseSync(join(settings.dataDir, 'larderix.sqlite'), {
  timeout: MOST_MILLISECONDS_TO_WAIT,
});
db.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON;');

/** What a statement takes: flags are stored as 0 and 1, a missing value as NULL. */
export type Value = SQLInputValue | boolean | undefined;

const statements = new Map<string, StatementSync>();

function prepared(sql: string) {
  let statement = statements.get(sql);
  if (!statement) {
    statement = db.prepare(sql);
    statements.set(sql, statement);
  }
  return statement;
}

const stored = (value: Value): SQLInputValue => {
  if (value === undefined) return null;
  return typeof value === 'boolean' ? Number(value) : value;
};

/** The first row, or `undefined`. */
export const one = <Row>(sql: string, ...values: Value[]) =>
  prepared(sql).get(...values.map(stored)) as Row | undefined;

/** Every row. */
export const all = <Row>(sql: string, ...values: Value[]) =>
  prepared(sql).all(...values.map(stored)) as Row[];

/** How many rows there are `FROM …`. */
export const count = (from: string, ...values: Value[]) =>
  Number(one<{ rows: number }>(`SELECT count(*) AS rows ${from}`, ...values)?.rows);

/** Runs a change and returns how many rows it touched. */
export const run = (sql: string, ...values: Value[]) =>
  Number(prepared(sql).run(...values.map(stored)).changes);

/** Adds a row and returns its id. Column names must come from the code, never from a request. */
export function addRow(table: string, row: Record<string, Value>) {
  const columns = Object.keys(row);
  const places = columns.map(() => '?');
  const sql = `INSERT INTO ${table} (${columns.join(', ')}) VALUES (${places.join(', ')})`;
  return Number(prepared(sql).run(...Object.values(row).map(stored)).lastInsertRowid);
}

/** Writes only the columns that are given; `null` clears one, `undefined` leaves it as it was. */
export function changeRow(table: string, id: number, changes: Record<string, Value>) {
  const written = Object.entries(changes).filter(([, value]) => value !== undefined);
  if (written.length === 0) return;
  const columns = written.map(([column]) => `${column} = ?`).join(', ');
  run(`UPDATE ${table} SET ${columns} WHERE id = ?`, ...written.map(([, value]) => value), id);
}

/** What a request really sets: left out and null both mean "as it was". */
export const given = <Values extends Record<string, Value>>(values: Values) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value != null));

/** All or nothing. Inside another transaction it is part of that one. */
export function transaction<Result>(work: () => Result): Result {
  if (db.isTransaction) return work();
  db.exec('BEGIN IMMEDIATE');
  try {
    const result = work();
    db.exec('COMMIT');
    return result;
  } catch (error) {
    // A full disk has ended the transaction already.
    if (db.isTransaction) db.exec('ROLLBACK');
    throw error;
  }
}

/** Busy, read-only, failing and full, as SQLite numbers what keeps it from writing. */
const CANNOT_WRITE = [5, 8, 10, 13];

/** Whether something could not be written, to the database or to a file. */
export function isDiskTrouble(error: unknown) {
  const { errcode = 0, code } = (error ?? {}) as { errcode?: number; code?: string };
  return CANNOT_WRITE.includes(errcode & 0xff) || code === 'ENOSPC';
}

/** Runs a write that accompanies a query. If the disk can't be written to, the query is answered all the same. */
export function noteInPassing(note: () => void) {
  try {
    note();
  } catch (error) {
    if (!isDiskTrouble(error)) throw error;
    console.error(`Could not be written down: ${(error as Error).message}`);
  }
}
