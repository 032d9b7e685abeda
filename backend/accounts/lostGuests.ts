import { setImmediate } from 'node:timers/promises';
import { all, scalar } from '../core/database/database.ts';
import { DAY_MS } from '../core/dates/durations.ts';
import type { User } from '../core/graphql/context.ts';
import { deleteUser } from './accounts.ts';
import { DAYS_VALID } from './tokens.ts';

/**
 * Deletes guests who live alone and can't come back: their last token isn't valid any more, and
 * they have no other way to sign in, not even a mailed link. Otherwise, everybody who tries the
 * application once would be stored for ever.
 */
export async function forgetLostGuests() {
  // The clock can be years ahead when a machine has just started, or can have been so.
  const lastRequestAt = scalar<number | null>`SELECT max(lastSeenAt) AS at FROM users` ?? 0;
  const now = Math.min(Date.now(), lastRequestAt);
  const before = now - (DAYS_VALID + 1) * DAY_MS;
  const lost = all<User>`
    SELECT * FROM users WHERE NOT isRegistered AND passwordHash IS NULL AND socialId IS NULL
    AND email IS NULL
    AND lastSeenAt < ${before} AND unixepoch(dateJoined) * 1000 < ${before}
    AND id NOT IN (SELECT userId FROM resetLinks WHERE expiresAt > ${now})
    AND NOT EXISTS (
      SELECT 1 FROM users AS mates WHERE mates.householdId = users.householdId
      AND mates.id <> users.id)`;
  for (const guest of lost) {
    deleteUser(guest);
    // Lets the server answer in between.
    await setImmediate();
  }
}
