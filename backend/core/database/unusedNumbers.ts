import { db, run, scalar, transaction } from './database.ts';

/** Ids are also passed as GraphQL's `Int`. */
const GREATEST_NUMBER = 2 ** 31 - 1;

/**
 * In this time, half of the remaining numbers are skipped. So there are always some left, and still
 * 68 for each second that was lost, which is more than one server can give out.
 */
const HALF_LIFE_MS = 365 * 86_400_000;

/** Copied data may have been in use for a while, and a clock may be wrong. */
const MARGIN_MS = 60_000;
const MARGIN_OF_COPIES_MS = 86_400_000;

/** The time at which these data were copied, if this is their first start since. */
const copiedAt = () => Number(scalar`PRAGMA user_version`) * 1000;

/** The latest time at which these data were certainly in use. */
const usedAt = () => scalar<number | null>`SELECT max(lastSeenAt) FROM users` ?? 0;

const joinedAt = () => Date.parse(scalar`SELECT max(dateJoined) FROM users` ?? '') || 0;

/**
 * Whoever restores a backup loses what was stored since, but people's devices still know the
 * numbers of it. If a new user or list item got one of them, these devices would show or
 * delete what belongs to others. So each start skips all numbers that may have been given out
 * since the data were last in use: a folder that was copied by other means than our backup
 * can't be recognised.
 */
export function skipLostNumbers() {
  const copied = copiedAt();
  const lastKnown = Math.max(copied, usedAt(), joinedAt());
  // A new database has given out none.
  if (lastKnown === 0) return;
  const lostMs = Math.max(Date.now() - lastKnown, 0) + (copied ? MARGIN_OF_COPIES_MS : MARGIN_MS);
  transaction(() => {
    run`
      INSERT INTO sqlite_sequence (name, seq)
      SELECT name, 0 FROM sqlite_schema
      WHERE type = 'table' AND sql LIKE '%AUTOINCREMENT%'
        AND name NOT IN (SELECT name FROM sqlite_sequence)`;
    run`
      UPDATE sqlite_sequence
      SET seq = seq + CAST((${GREATEST_NUMBER} - seq) * ${lostMs / (lostMs + HALF_LIFE_MS)} AS INTEGER)`;
    db.exec('PRAGMA user_version = 0');
  });
}
