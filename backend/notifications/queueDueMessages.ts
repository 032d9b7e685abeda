import { setImmediate } from 'node:timers/promises';
import { bestEffortWrite, column, run, scalar, transaction } from '../core/database/database.ts';
import { type Sql, sql } from '../core/database/sql.ts';
import { DAY_MS } from '../core/dates/durations.ts';
import { hoursBegun, hoursSkipped, type LocalHour } from '../core/dates/localHours.ts';
import type { User } from '../core/graphql/context.ts';
import { now } from '../messages/clock.ts';
import type { MessageKind } from '../messages/tables.ts';
import { KINDS } from './kinds.ts';

/**
 * Calls `add` with the SQL that selects the users, for every message that becomes due with the
 * hour.
 */
export function forEachDueMessage(
  hour: LocalHour,
  add: (message: { kind: MessageKind; occasion: string }, users: Sql) => void,
) {
  for (const [kind, { isWanted = sql`TRUE`, dueAt }] of Object.entries(KINDS)) {
    for (const { occasion, condition } of dueAt?.(hour) ?? []) {
      const users = sql`
        users JOIN notificationPreferences USING (id) WHERE ${isWanted} AND ${condition}`;
      add({ kind: kind as MessageKind, occasion }, users);
    }
  }
}

/** Queues what becomes due with the hour for the users that the condition selects. */
const queue = (hour: LocalHour, condition: Sql) =>
  forEachDueMessage(
    hour,
    ({ kind, occasion }, users) => run`
      INSERT OR IGNORE INTO messages (userId, kind, occasion, dueAt, nextTryAt)
      SELECT users.id, ${kind}, ${occasion}, ${hour.at}, ${hour.at} FROM ${users} AND ${condition}`,
  );

/**
 * Whoever flies east in the morning lands in the afternoon, and still hears what was due at noon.
 * What is due again after a flight west isn't queued twice.
 */
export const queueSkippedHours = ({ id, timeZone }: User, formerZone: string | null) =>
  bestEffortWrite(() =>
    transaction(() => {
      for (const hour of hoursSkipped(formerZone, timeZone, now()))
        queue(hour, sql`users.id = ${id}`);
    }),
  );

/**
 * Queues the messages of all hours that have begun, wherever users are, since this was last called.
 * After a longer pause, those of the last day.
 */
export async function queueDueMessages() {
  const to = now();
  const until = scalar<number>`SELECT until FROM queuedHours` ?? to;
  // The clock of this server may have been ahead.
  const from = Math.max(Math.min(until, to), to - DAY_MS);
  const timeZones = column<string | null>`SELECT DISTINCT timeZone FROM users`;
  for (const timeZone of timeZones) {
    transaction(() => {
      for (const hour of hoursBegun(timeZone, from, to)) {
        queue(hour, sql`timeZone IS ${timeZone}`);
      }
    });
    // Lets the server answer in between, however many users there are.
    await setImmediate();
  }
  run`REPLACE INTO queuedHours (id, until) VALUES (1, ${to})`;
}
