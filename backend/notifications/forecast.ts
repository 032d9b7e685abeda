import { all, one } from '../core/database/database.ts';
import { DAY_MS } from '../core/dates/durations.ts';
import { hoursBegun, localHourAt } from '../core/dates/localHours.ts';
import type { User } from '../core/graphql/context.ts';
import { now } from '../messages/clock.ts';
import { letterAsText } from '../messages/letter.ts';
import type { Message } from '../messages/tables.ts';
import { forEachDueMessage } from './queueDueMessages.ts';
import { composeMessage, endOfRest } from './send.ts';

type Planned = Pick<Message, 'kind' | 'occasion' | 'dueAt'> & { at: number };

/** Returns what becomes due in a week if the user's settings stay as they are. */
function dueInAWeek(user: User) {
  const known = all<Planned & { nextTryAt: number | null }>`
    SELECT *, max(nextTryAt, ${now()}) AS at FROM messages WHERE userId = ${user.id}`;
  const planned: Planned[] = known.filter(({ nextTryAt }) => nextTryAt !== null);
  // Nobody is told twice of the same.
  const isNamed = ({ kind, occasion }: Pick<Planned, 'kind' | 'occasion'>) =>
    [...known, ...planned].some(other => other.kind === kind && other.occasion === occasion);
  for (const hour of hoursBegun(user.timeZone, now(), now() + 7 * DAY_MS)) {
    forEachDueMessage(hour, (message, users) => {
      const isFor = one`SELECT 1 FROM ${users} AND users.id = ${user.id}`;
      if (isFor && !isNamed(message)) planned.push({ ...message, dueAt: hour.at, at: hour.at });
    });
  }
  return planned
    .map(message => ({ ...message, at: endOfRest(user, message, message.at) ?? message.at }))
    .sort((one, other) => one.at - other.at);
}

/** Returns the messages that a user would get in the next week if the pantry stayed as it is. */
export const forecast = (user: User) =>
  dueInAWeek(user).flatMap(({ at, ...message }) => {
    const { push, letter } = composeMessage(user, message, at);
    if (!push && !letter) return [];
    const { date, hour } = localHourAt(user.timeZone, at);
    const text = letter ? `${letter.subject}\n\n${letterAsText(letter)}` : undefined;
    return [
      { when: `${date} ${String(hour).padStart(2, '0')}:00`, kind: message.kind, ...push, text },
    ];
  });
