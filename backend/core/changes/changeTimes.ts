import { AsyncLocalStorage } from 'node:async_hooks';
import { column, one, run, scalar } from '../database/database.ts';
import { columnsOf, defineTables } from '../database/databaseUpdates.ts';
import { named, type Sql, sql, type Value } from '../database/sql.ts';

// Two people and three devices change the same things, and some of their changes arrive hours
// later. For each field that people change apart, this table knows the latest decision, so
// that an earlier one can't take it back. An item's tick and its amount are two fields:
// neither outdates the other.

/**
 * When a change was made, and on which device. It may arrive much later, because a device waits for
 * a connection or for the end of an "Undo".
 */
export type ChangeTime = { at: string; device: string | null };

/** What a device says about the time of a change, in the headers of its request. */
export type TimeArguments = { madeSecondsAgo?: number | null; deviceUuid?: string | null };

defineTables(`
  CREATE TABLE changeTimes (
    tableName TEXT NOT NULL,
    recordId INTEGER NOT NULL,
    field TEXT NOT NULL,
    changedAt TEXT NOT NULL,
    changedOn TEXT,
    PRIMARY KEY (tableName, recordId, field)
  ) WITHOUT ROWID;
`);

/**
 * The fields whose new values weren't accepted in the present request, because another device has
 * chosen other ones later. The answer names them, so that the user hears of it.
 */
export const overtakenFields = new AsyncLocalStorage<string[]>();

/**
 * Notes that a field of some records is changed, and returns the ids of those that may be changed.
 * The others were changed later by another device. A device sends the changes of a record in order,
 * so none of them can be outdated by its own last one. The user hears of the others if `isAsWanted`
 * is given, unless it is true of them.
 */
export function acceptChange(
  table: string,
  ids: readonly number[],
  field: string,
  changeTime: ChangeTime,
  isAsWanted?: Sql,
) {
  const accepted = column<number>`
    INSERT INTO changeTimes (tableName, recordId, field, changedAt, changedOn)
    SELECT ${table}, value, ${field}, ${changeTime.at}, ${changeTime.device} FROM json_each(${ids})
    WHERE TRUE
    ON CONFLICT DO UPDATE SET changedAt = ${changeTime.at}, changedOn = ${changeTime.device}
      WHERE changedAt <= ${changeTime.at} OR changedOn = ${changeTime.device}
    RETURNING recordId`;
  const isOvertaken =
    isAsWanted &&
    accepted.length < ids.length &&
    one`
      SELECT 1 FROM ${named(table)}
      WHERE id IN ${ids} AND id NOT IN ${accepted} AND NOT (${isAsWanted})`;
  if (isOvertaken) overtakenFields.getStore()?.push(field);
  return accepted;
}

/**
 * Returns the fields of a change to one record, without those that another device has changed
 * later.
 */
export function acceptedFields<Change extends Record<string, Value>>(
  table: string,
  id: number,
  change: Change,
  changeTime: ChangeTime,
): Partial<Change> {
  const isAccepted = ([field, value]: [string, Value]) => {
    if (value === undefined) return false;
    const isAsWanted = sql`${named(field)} IS ${value}`;
    return acceptChange(table, [id], field, changeTime, isAsWanted).length > 0;
  };
  return Object.fromEntries(Object.entries(change).filter(isAccepted)) as Partial<Change>;
}

/**
 * When the change of the present request was made. What follows from the change is ordered by this
 * time, too: a housemate may have decided otherwise before the request arrived.
 */
export const presentChangeTime = new AsyncLocalStorage<ChangeTime>();

type SetChange<Item> = { added?: readonly Item[] | null; removed?: readonly Item[] | null };

/**
 * Returns a set after additions and removals. Each of its items is compared apart, so that
 * two devices can change the set at the same time. Whoever sends the whole set takes back
 * what the other has chosen.
 */
export function changedSet<Item extends string | number>(
  table: string,
  id: number,
  [field, items]: [field: string, items: readonly Item[]],
  { added, removed }: SetChange<Item>,
  changeTime: ChangeTime,
) {
  const accepted = (changes?: readonly Item[] | null) =>
    (changes ?? []).filter(
      item => acceptChange(table, [id], `${field} ${item}`, changeTime).length > 0,
    );
  const gone = accepted(removed);
  return [...new Set([...items, ...accepted(added)])].filter(item => !gone.includes(item));
}

/**
 * Returns the ids of those records in which another device hasn't changed this field since, or any
 * field.
 */
export const unchangedSince = (
  table: string,
  ids: readonly number[],
  changeTime: ChangeTime,
  field: string | null = null,
) =>
  column<number>`
    SELECT value FROM json_each(${ids}) WHERE NOT EXISTS (
      SELECT 1 FROM changeTimes WHERE tableName = ${table} AND recordId = value
        AND changedAt > ${changeTime.at} AND NOT coalesce(changedOn = ${changeTime.device}, FALSE)
        AND field = coalesce(${field}, field))`;

/**
 * Returns the ids of those records that a removal may concern, because another device hasn't changed
 * them since. The user hears that the others stay.
 */
export function acceptRemoval(table: string, ids: readonly number[], changeTime: ChangeTime) {
  const accepted = unchangedSince(table, ids, changeTime);
  if (accepted.length < ids.length) overtakenFields.getStore()?.push('removal');
  return accepted;
}

/**
 * Returns an amount after somebody has changed it by this difference, while others
 * have changed it as well.
 */
export const addDifference = (amount: number, difference: number, greatest: number) =>
  Math.min(Math.max(Math.round((amount + difference) * 1000) / 1000, 0), greatest);

/** Takes over the times that an earlier version kept in a column of the table itself. */
export function migrateChangeTimes(table: string, column: string, fields: string[]) {
  if (!columnsOf(table).includes(column)) return;
  run`
    INSERT OR IGNORE INTO changeTimes (tableName, recordId, field, changedAt)
    SELECT ${table}, ${named(table)}.id, fields.value, ${named(column)}
    FROM ${named(table)}, json_each(${fields}) AS fields
    WHERE ${named(column)} NOT NULL`;
}

/** The latest time that an earlier run of the server has stored, in milliseconds. */
export const latestChangeTime = () =>
  Date.parse(scalar<string | null>('SELECT max(changedAt) AS at FROM changeTimes') ?? '') || 0;

/** No device sends a change that is older than this. */
export const OLDEST_CHANGE_S = 365 * 86_400;

export const forgetChangeTimes = (before: string) =>
  run('DELETE FROM changeTimes WHERE changedAt < ?', before);
