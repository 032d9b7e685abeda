import { run } from '../core/database/database.ts';
import { now } from './clock.ts';
import type { MessageKind } from './tables.ts';

let wakeSender = () => {};

/** The function is called when a message has been queued. */
export const onQueued = (wake: () => void) => {
  wakeSender = wake;
};

/**
 * Queues a message in the transaction of what it is about, so that neither exists without the
 * other. The same occasion is only queued once.
 */
export function queueMessage(userId: number, kind: MessageKind, occasion: string, dueAt = now()) {
  run`
    INSERT OR IGNORE INTO messages (userId, kind, occasion, dueAt, nextTryAt)
    VALUES (${userId}, ${kind}, ${occasion}, ${dueAt}, ${dueAt})`;
  wakeSender();
}

/**
 * Queues a message that waits until nothing more of its kind has happened for a while: many orders
 * arrive one after the other. Its occasion is the first of them.
 */
export function queueDebounced(
  userId: number,
  kind: MessageKind,
  firstOccasion: string,
  quietMs: number,
) {
  const dueAt = now() + quietMs;
  const isWaiting = run`
    UPDATE messages SET dueAt = ${dueAt}, nextTryAt = ${dueAt}
    WHERE userId = ${userId} AND kind = ${kind} AND nextTryAt NOT NULL AND tries = 0`;
  if (!isWaiting) queueMessage(userId, kind, firstOccasion, dueAt);
}
