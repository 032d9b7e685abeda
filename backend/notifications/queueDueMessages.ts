import { setImmediate } from 'node:timers/promises';
import { column, run, scalar, transaction, type Value } from '../core/database/database.ts';
import { hoursBegun, type LocalHour } from '../core/dates/localHours.ts';
import type { MessageKind } from '../messages/tables.ts';
import { KINDS } from './kinds.ts';

const DAY_MS = 86_400_000;

/**
 * Calls `add` with the SQL that selects the users, for every message that becomes due with the hour.
 */
export function forEachDueMessage(
  hour: LocalHour,
  add: (message: { kind: MessageKind; occasion: string }, users: string, values: Value[]) => void,
) {
  for (const [kind, { isWanted = 'true', dueAt }] of Object.entries(KINDS)) {
    for (const { occasion, condition, values = [] } of dueAt?.(hour) ?? []) {
      const users = `users JOIN notificationPreferences USING (id) WHERE ${isWanted} AND ${condition}`;
      add({ kind: kind as MessageKind, occasion }, users, values);
    }
  }
}

const queue = (hour: LocalHour, timeZone: string | null) =>
  forEachDueMessage(hour, ({ kind, occasion }, users, values) =>
    run(
      `INSERT OR IGNORE INTO messages (userId, kind, occasion, dueAt, nextTryAt)
       SELECT users.id, ?, ?, ?, ? FROM ${users} AND timeZone IS ?`,
      kind,
      occasion,
      hour.at,
      hour.at,
      ...values,
      timeZone,
    ),
  );

/**
 * Queues the messages of all hours that have begun, wherever users are, since this was last called.
 * After a longer pause, those of the last day.
 */
export async function queueDueMessages(now: number) {
  const until = scalar<number>('SELECT until FROM queuedHours') ?? now;
  // The clock of this server may have been ahead.
  const from = Math.max(Math.min(until, now), now - DAY_MS);
  const timeZones = column<string | null>('SELECT DISTINCT timeZone FROM users');
  for (const timeZone of timeZones) {
    transaction(() => {
      for (const hour of hoursBegun(timeZone, from, now)) queue(hour, timeZone);
    });
    // Lets the server answer in between, however many users there are.
    await setImmediate();
  }
  run('REPLACE INTO queuedHours (id, until) VALUES (1, ?)', now);
}
