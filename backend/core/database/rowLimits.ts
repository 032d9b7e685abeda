import { refuse } from '../refusals/errors.ts';
import { all, beforeStoring, column, count, db, run, scalar } from './database.ts';
import { HOUSEHOLD_LIMITS, type RowLimit } from './householdLimits.ts';
import { named, type Sql, sql } from './sql.ts';

// Triggers note to whom rows were added. Before a change is stored, these are counted once, so that
// neither many rows nor a list that is replaced by another one are counted again and again.

db.exec(`
  CREATE TEMP TABLE grown (
    id INTEGER PRIMARY KEY,
    limitName TEXT NOT NULL,
    owner INTEGER NOT NULL,
    UNIQUE (limitName, owner)
  );
`);

type Counted = RowLimit & {
  table: string;
  /** The last column of the path that leads to the owner. */
  of: string;
  /** Selects the rows of an owner. */
  rowsOf: (owner: number) => Sql;
  /** Tells the owner of a row. */
  owner: string;
};

const limits = new Map<string, Counted>();

/** Columns whose row belongs to a user or a household, whether or not the database knows it. */
const OWNERS = ['householdId', 'userId', 'publishedById'];

type Reference = { from: string; table: string; on_delete: string };

const referencesOf = (table: string) =>
  all<Reference>('SELECT * FROM pragma_foreign_key_list(?)', table);

/** Returns whether the rows of a table belong to people, and are deleted with their data. */
const isOfPeople = (table: string): boolean =>
  column<string>('SELECT name FROM pragma_table_info(?)', table).some(name =>
    OWNERS.includes(name),
  ) ||
  referencesOf(table).some(
    ({ table: parent, on_delete }) => on_delete === 'CASCADE' && isOfPeople(parent),
  );

function noteGrowth(table: string, path: string, limit: RowLimit) {
  const [own, ofParent] = path.split('.');
  const name = `${table} ${path}`;
  const { counted } = limit;
  // Conflicts can't be ignored here, because SQLite does what the change itself says about
  // conflicts.
  const note = (event: string, owner: string) =>
    db.exec(`
      CREATE TEMP TRIGGER "${name}, ${event}" AFTER ${event} BEGIN
        INSERT INTO grown (limitName, owner) SELECT '${name}', owner FROM (${owner}) AS added
        WHERE owner NOT NULL
          AND NOT EXISTS (SELECT 1 FROM grown WHERE limitName = '${name}' AND grown.owner = added.owner);
      END`);
  const parent = ofParent && referencesOf(table).find(({ from }) => from === own)?.table;
  const owner = parent
    ? `SELECT ${ofParent} AS owner FROM ${parent} WHERE id = new.${own}`
    : `SELECT new.${own} AS owner`;
  note(`INSERT ON ${table}`, owner);
  note(`UPDATE OF ${own} ON ${table}`, owner);
  if (parent) note(`UPDATE OF ${ofParent} ON ${parent}`, `SELECT new.${ofParent} AS owner`);
  if (counted) note(`UPDATE OF ${counted} ON ${table} WHEN new.${counted} > old.${counted}`, owner);
  const rowsOf = (id: number) => sql`
    FROM ${named(table)} WHERE ${counted ? named(counted) : sql`TRUE`} AND ${
      parent
        ? sql`${named(own)} IN (SELECT id FROM ${named(parent)} WHERE ${named(ofParent)} = ${id})`
        : sql`${named(own)} = ${id}`
    }`;
  const ownerOf = parent ? `(SELECT ${ofParent} FROM ${parent} WHERE id = ${own})` : own;
  limits.set(name, { ...limit, table, of: ofParent ?? own, rowsOf, owner: ownerOf });
}

/** Used by tests, which tell whether rows are found quickly, and whether a household is full. */
export const countedRows = () => [...limits.values()];

/** Call this when a table has its present form. */
export function limitRows(table: string) {
  const given = HOUSEHOLD_LIMITS[table];
  if (!given && isOfPeople(table)) {
    throw new Error(`Say in householdLimits.ts how many rows of ${table} a household can have`);
  }
  if (typeof given !== 'object') return;
  for (const [path, limit] of Object.entries(given)) {
    if (!limits.has(`${table} ${path}`)) noteGrowth(table, path, limit);
  }
}

const WHO: Record<string, string> = {
  householdId: 'A household',
  userId: 'You',
  templateOf: 'You',
  recipeId: 'A recipe',
  directionId: 'A step',
  planId: 'A plan',
  productId: 'A product',
  purchaseId: 'A purchase',
  invoiceId: 'An order',
};

function refuseIfMore({ of, ...limit }: Counted, number: number) {
  if (number <= limit.most) return;
  refuse(`${WHO[of] ?? 'This'} can have up to ${limit.most.toLocaleString('en')} ${limit.called}`);
}

/**
 * Refuses what doesn't fit any more, after it was left out. The name is that of a table with its path
 * to the owner.
 */
export const refuseAsFull = (limitName: string) =>
  refuseIfMore(limits.get(limitName) as Counted, Number.POSITIVE_INFINITY);

/** Returns how many more rows an owner can have. */
export function roomFor(limitName: string, owner: number) {
  const { rowsOf, most } = limits.get(limitName) as Counted;
  return Math.max(0, most - count`${rowsOf(owner)}`);
}

/** Returns how many rows an owner has after the oldest of what is past has made room. */
function rowsLeft({ most, past, rowsOf }: Counted, owner: number) {
  const rows = rowsOf(owner);
  const number = count`${rows}`;
  if (!past || number <= most) return number;
  const last = scalar<number | string>`
    SELECT ${past} ${rows} AND ${past} NOT NULL ORDER BY 1 LIMIT 1 OFFSET ${number - most - 1}`;
  return number - run`DELETE ${rows} AND ${past} <= ${last}`;
}

function checkRows() {
  for (const { limitName, owner } of all<{ limitName: string; owner: number }>(
    'SELECT limitName, owner FROM grown',
  )) {
    const limit = limits.get(limitName) as Counted;
    refuseIfMore(limit, rowsLeft(limit, owner));
  }
  run('DELETE FROM grown');
}

beforeStoring(checkRows);

/**
 * Makes a change that adds nothing new, such as a member who leaves with what is theirs. It must also
 * be possible if an earlier version has stored more than the limits allow.
 */
export function withoutLimits<Result>(work: () => Result): Result {
  const before = scalar<number>('SELECT coalesce(max(id), 0) FROM grown') as number;
  const result = work();
  run('DELETE FROM grown WHERE id > ?', before);
  return result;
}
