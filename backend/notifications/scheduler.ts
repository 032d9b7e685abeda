import { setTimeout as wait } from 'node:timers/promises';
import { bestEffortWrite, run, scalar } from '../core/database/database.ts';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../core/dates/durations.ts';
import { workFor } from '../core/presentWork.ts';
import { now, setClock } from '../messages/clock.ts';
import { emptyOutbox } from '../messages/outboxFolder.ts';
import { onQueued } from '../messages/queue.ts';
import { queueDueMessages } from './queueDueMessages.ts';
import { mailReports } from './reportMail.ts';
import { queueInterrupted, sendDue } from './send.ts';

/** Everywhere on earth, hours begin at one of these quarters. */
const QUARTER_MS = 15 * MINUTE_MS;

/** Keeps a full disk, or a queue that fills, from waking the sender all the time. */
const SHORTEST_PAUSE_MS = 5000;
const DAYS_KEPT = 90;

/** How long stopping waits for messages that are being sent. */
const LONGEST_STOP_MS = 2000;

let timer: NodeJS.Timeout | undefined;
let work: Promise<void> | undefined;
let isStopping = false;

const nextQuarter = () => (Math.floor(now() / QUARTER_MS) + 1) * QUARTER_MS;

/** Wakes at the next quarter of an hour, or earlier if a message is due. */
function sleep() {
  const quarter = nextQuarter();
  const next = scalar<number | null>`
    SELECT min(nextTryAt) AS at FROM messages WHERE nextTryAt NOT NULL`;
  const wakeAt = Math.min(quarter, next ?? quarter);
  clearTimeout(timer);
  timer = setTimeout(wake, Math.max(wakeAt - now(), SHORTEST_PAUSE_MS)).unref();
}

async function sendAll() {
  // What becomes due then mustn't wait until a broken mail server has refused all earlier mails.
  const end = nextQuarter();
  try {
    await queueDueMessages();
    await sendDue(() => isStopping || now() >= end);
    await mailReports();
  } catch (error) {
    // The disk may be full. The messages stay in the queue.
    console.error(error);
  }
}

/** Queues and sends what is due. Resolves when that is done. */
export function wake() {
  // Somebody's request may have set the timer, but these messages are for everybody.
  work ??= workFor(undefined, sendAll).finally(() => {
    work = undefined;
    sleep();
  });
  return work;
}

/**
 * Deletes messages that are so old that nothing can queue them again. The younger ones keep a user
 * from being told twice.
 */
function deleteOldMessages() {
  const before = Date.now() - DAYS_KEPT * DAY_MS;
  bestEffortWrite(() => {
    run`DELETE FROM messages WHERE nextTryAt IS NULL AND dueAt < ${before}`;
    emptyOutbox(before);
  });
}

export function startSending() {
  deleteOldMessages();
  bestEffortWrite(queueInterrupted);
  setInterval(deleteOldMessages, DAY_MS).unref();
  onQueued(() => {
    if (!work) sleep();
  });
  wake();
}

/**
 * Resolves when the server can stop: nothing is being sent any more, or it takes too long. Then the
 * next start sends it again.
 */
export async function stopSending() {
  clearTimeout(timer);
  isStopping = true;
  await Promise.race([work, wait(LONGEST_STOP_MS)]);
}

/** For developers and tests: lets hours pass for the messages, and sends those that become due. */
export async function passTime(hours: number) {
  await work;
  for (let hour = 0; hour < hours; hour++) {
    setClock(now() + HOUR_MS);
    await wake();
  }
}
