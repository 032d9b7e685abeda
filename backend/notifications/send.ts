import { userById } from '../accounts/accounts.ts';
import { all, one, run } from '../core/database/database.ts';
import { endOfNight } from '../core/dates/localHours.ts';
import type { User } from '../core/graphql/context.ts';
import { now } from '../messages/clock.ts';
import { sendMail } from '../messages/mail.ts';
import { pushToDevices } from '../messages/push.ts';
import type { MailKind, Message } from '../messages/tables.ts';
import { Undeliverable } from '../messages/undeliverable.ts';
import type { Kind } from './kind.ts';
import { KINDS } from './kinds.ts';
import { unsubscribeAddress } from './subscriptions.ts';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

const AT_ONCE = 5;

/** Tries again after 5 minutes, then after 15, then after 45 … */
const pauseAfter = (tries: number) => 5 * MINUTE_MS * 3 ** (tries - 1);

const wants = ({ id }: User, { isWanted }: Kind) =>
  !isWanted || one(`SELECT 1 FROM notificationPreferences WHERE id = ? AND ${isWanted}`, id);

/** Returns what the user is told now, which may be nothing any more. */
export function composeMessage(
  user: User,
  { kind, occasion }: Pick<Message, 'kind' | 'occasion'>,
  at: number,
) {
  const messages = KINDS[kind];
  if (!wants(user, messages)) return {};
  if ('writePush' in messages) return { push: messages.writePush(user, occasion, at) };
  if (!user.email || !user.isRegistered) return {};
  const letter = messages.writeMail(user, occasion, at);
  const unsubscribing = {
    reason: `You get this mail because “${messages.setting.name}” is switched on in your settings.`,
    address: unsubscribeAddress(user, kind as MailKind),
  };
  return { letter: letter && { ...letter, unsubscribing } };
}

async function deliver(user: User, message: Message) {
  const { push, letter } = composeMessage(user, message, now());
  if (push) {
    const data = { ...push.data, message_to_user_id: String(message.id) };
    return pushToDevices(user, { ...push, data });
  }
  if (!letter || !user.email) return false;
  await sendMail(user.email, letter);
  return true;
}

const postpone = ({ id }: Message, until: number) =>
  run('UPDATE messages SET nextTryAt = ? WHERE id = ?', until, id);

/** Used for what isn't sent: only sent messages stay in the table. */
const deleteMessage = ({ id }: Message) => run('DELETE FROM messages WHERE id = ?', id);

async function send(message: Message) {
  const { id, userId, kind, dueAt, tries } = message;
  let isSent = false;
  try {
    const user = userById(userId);
    if (!user || now() - dueAt > DAY_MS) return deleteMessage(message);
    const night = endOfNight(user.timeZone, now());
    const mayWake = KINDS[kind].mayBeAtNight && now() - dueAt < HOUR_MS;
    if (night && !mayWake) return postpone(message, night);

    run('UPDATE messages SET nextTryAt = NULL, tries = tries + 1 WHERE id = ?', id);
    isSent = await deliver(user, message);
  } catch (error) {
    console.error(`Message ${id} (${kind}) was not sent: ${(error as Error).message}`);
    if (error instanceof Undeliverable) return deleteMessage(message);
    return postpone(message, now() + pauseAfter(tries + 1));
  }
  // Outside of the `try`: if this can't be stored, the message must not be sent again.
  if (isSent) run('UPDATE messages SET sentAt = ? WHERE id = ?', now(), id);
  else deleteMessage(message);
}

/** Sends the next few messages whose time has come. Resolves to whether there were any. */
export async function sendNext() {
  const due = all<Message>(
    'SELECT * FROM messages WHERE nextTryAt <= ? ORDER BY nextTryAt LIMIT ?',
    now(),
    AT_ONCE,
  );
  await Promise.all(due.map(send));
  return due.length > 0;
}
