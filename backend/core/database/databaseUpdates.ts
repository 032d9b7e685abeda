import { DatabaseSync } from 'node:sqlite';
import { addRow, column, db, one, scalar, transaction } from './database.ts';
import { limitRows, withoutLimits } from './rowLimits.ts';

type Part = { type: 'table' | 'view' | 'index' | 'trigger'; name: string; sql: string };

/** An empty database with every table of this version, with which the real database is compared. */
const blueprint = new DatabaseSync(':memory:');

const partsOfBlueprint = () =>
  blueprint
    .prepare(
      `SELECT type, name, sql FROM sqlite_schema
       WHERE sql NOT NULL AND name NOT IN (SELECT name FROM pragma_table_list WHERE type = 'shadow')
       ORDER BY rowid`,
    )
    .all() as Part[];

/** Returns a definition without what makes no difference: comments and the spaces around signs. */
const essenceOf = (sql: string) =>
  sql.replaceAll(/(?:--.*|\s)+/g, ' ').replaceAll(/ *([(),]) */g, '$1');

const storedDefinition = (name: string) =>
  scalar<string>`SELECT sql FROM sqlite_schema WHERE name = ${name}` ?? '';

function isCurrent({ type, name, sql }: Part) {
  const stored = storedDefinition(name);
  return stored === sql || (type === 'table' && essenceOf(stored) === essenceOf(sql));
}

/**
 * Creates tables, indexes and triggers, and changes those of an earlier version to the form that is
 * written here. Existing rows are kept, and get NULL or the default in new columns. Other changes
 * of stored data, such as renaming a column, are made by a `databaseStep` above the definitions.
 */
export function defineTables(definitions: string) {
  blueprint.exec(definitions);
  const parts = partsOfBlueprint();
  if (!parts.every(isCurrent)) {
    changeTables(() => {
      for (const part of parts) if (!isCurrent(part)) renew(part);
    });
  }
  for (const { type, name, sql } of parts) {
    if (type === 'table' && !sql.startsWith('CREATE VIRTUAL TABLE')) limitRows(name);
  }
}

/** Without these settings, replacing a table would also delete the rows that refer to it. */
function changeTables(change: () => void) {
  db.exec('PRAGMA foreign_keys = OFF; PRAGMA legacy_alter_table = ON');
  try {
    transaction(() => withoutLimits(change));
  } finally {
    db.exec('PRAGMA foreign_keys = ON; PRAGMA legacy_alter_table = OFF');
  }
}

/** These can be added without writing all rows anew. */
const PLAIN_COLUMN = /^\w+ (?:TEXT|INTEGER|REAL)(?: NOT NULL DEFAULT [^ ]+)?$/;

/** Adds the columns that the definition has behind the present ones. A million rows stay as they are. */
function addLastColumns({ name, sql }: Part) {
  const before = essenceOf(storedDefinition(name)).slice(0, -1);
  const after = essenceOf(sql);
  if (!after.startsWith(`${before},`) || !after.endsWith(')')) return;
  const added = after.slice(before.length + 1, -1).split(',');
  if (!added.every(column => PLAIN_COLUMN.test(column))) return;
  for (const column of added) db.exec(`ALTER TABLE ${name} ADD COLUMN ${column}`);
}

function renew(part: Part) {
  const { type, name, sql } = part;
  const isWordIndex = sql.startsWith('CREATE VIRTUAL TABLE');
  const exists = one`SELECT 1 FROM sqlite_schema WHERE name = ${name}` !== undefined;
  if (exists && type === 'table' && !isWordIndex) {
    addLastColumns(part);
    if (!isCurrent(part)) copyInto(name, sql);
    return;
  }
  if (exists) db.exec(`DROP ${type} ${name}`);
  db.exec(sql);
  if (isWordIndex) db.exec(`INSERT INTO ${name} (${name}) VALUES ('rebuild')`);
}

export const columnsOf = (table: string) =>
  column<string>`SELECT name FROM pragma_table_info(${table})`;

/** The names of columns that earlier versions had, with their tables. */
const dropped = new Set<string>();

/**
 * Removes a column that no version needs any more, when its table is defined below. SQLite can't do
 * it by itself if there is a comment behind the column.
 */
export const dropColumn = (table: string, column: string) => dropped.add(`${table}.${column}`);

function copyInto(table: string, sql: string) {
  const before = columnsOf(table).filter(column => !dropped.has(`${table}.${column}`));
  db.exec(`ALTER TABLE ${table} RENAME TO earlier; ${sql}`);
  const lost = before.filter(column => !columnsOf(table).includes(column));
  if (lost.length > 0) {
    throw new Error(`Say in a databaseStep what becomes of ${table}: ${lost.join(', ')}`);
  }
  db.exec(`
    INSERT INTO ${table} (${before.join(', ')}) SELECT ${before.join(', ')} FROM earlier;
    -- Keeps the counter, so that the ids of deleted rows aren't used again.
    DELETE FROM sqlite_sequence
      WHERE name = '${table}' AND EXISTS (SELECT 1 FROM sqlite_sequence WHERE name = 'earlier');
    UPDATE sqlite_sequence SET name = '${table}' WHERE name = 'earlier';
    DROP TABLE earlier;
  `);
}

defineTables('CREATE TABLE databaseSteps (name TEXT PRIMARY KEY, doneAt TEXT NOT NULL)');

/**
 * A database without users at the start is new, so it will contain nothing of an earlier version.
 */
const isNew = !one`SELECT 1 FROM sqlite_schema WHERE name = 'users'` || !one`SELECT 1 FROM users`;

/**
 * Changes data that an earlier version has stored. Each step runs once in the life of a database. A
 * new database only notes that it doesn't need the step.
 */
export function databaseStep(name: string, change: () => void) {
  if (one`SELECT 1 FROM databaseSteps WHERE name = ${name}`) return;
  changeTables(() => {
    if (!isNew) change();
    addRow('databaseSteps', { name, doneAt: new Date().toISOString() });
  });
}

/**
 * How long the server works on a step before it answers anybody. Nearly every database needs less.
 */
const MILLISECONDS_AT_START = 10_000;
/** Then it goes on for moments, between which others are answered. */
const MILLISECONDS_OF_PART = 20;

/**
 * A step that would take minutes in a large database: `change` yields after each row. If the server
 * is stopped in between, the next start begins anew.
 */
export function longDatabaseStep(
  name: string,
  change: () => Generator<void>,
  millisecondsAtStart = MILLISECONDS_AT_START,
) {
  if (one`SELECT 1 FROM databaseSteps WHERE name = ${name}`) return;
  const rows = change();
  const workFor = (milliseconds: number) =>
    transaction(() =>
      withoutLimits(() => {
        const { user: before } = process.threadCpuUsage();
        let isDone = isNew;
        while (!isDone && process.threadCpuUsage().user - before < milliseconds * 1000) {
          isDone = rows.next().done ?? false;
        }
        if (isDone) addRow('databaseSteps', { name, doneAt: new Date().toISOString() });
        return isDone;
      }),
    );
  const workAndPause = (milliseconds: number) => {
    if (workFor(milliseconds)) return;
    setTimeout(workAndPause, MILLISECONDS_OF_PART, MILLISECONDS_OF_PART).unref();
  };
  workAndPause(millisecondsAtStart);
}
