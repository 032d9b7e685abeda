import type { IncomingMessage, ServerResponse } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { endSessions } from './accounts/accounts.ts';
import { sessionToken } from './accounts/tokens.ts';
import { announce } from './core/changes/events.ts';
import { closeChannelsOfUser } from './core/changes/openChannels.ts';
import { one } from './core/database/database.ts';
import type { User } from './core/graphql/context.ts';
import { refuse } from './core/refusals/errors.ts';
import { keptInOutbox } from './messages/outboxFolder.ts';
import { forecast } from './notifications/forecast.ts';
import { passTime } from './notifications/scheduler.ts';
import type { GeneralMessage } from './schema/messages.ts';
import { setMood } from './standIns/moods.ts';

type Trouble = { delay?: number; error?: string };

/** The error or delay that an operation meets next, by the operation's name. */
const troubles = new Map<string, Trouble>();

export async function applyTrouble(operation?: string | null) {
  const trouble = troubles.get(operation ?? '');
  if (!trouble) return;
  troubles.delete(operation ?? '');
  await wait(trouble.delay ?? 0);
  if (trouble.error) refuse(trouble.error);
}

type Order = Trouble & {
  /**
   * How the retailers treat the account with this name, beginning after the given number of
   * answers.
   */
  mood?: string;
  after?: number;
  operation: string;
  hours: number;
  /** An e-mail address, or "guest" for the seeded guest, who has no address. */
  user: string;
  message: GeneralMessage;
};

const userOf = ({ user }: Order) =>
  one<User>`
    SELECT * FROM users WHERE email = ${user} OR (${user} = 'guest' AND NOT isRegistered)
    ORDER BY id` ?? refuse('There is no such user');

/**
 * What developers and tests can make the back end do. Each one is a POST request with JSON in both
 * directions.
 */
const devLevers: Record<string, (order: Order) => unknown> = {
  '/dev/outbox': () => keptInOutbox(),
  '/dev/forecast': order => forecast(userOf(order)),
  '/dev/pass-time': ({ hours }) => passTime(hours),
  '/dev/trouble': ({ operation, delay, error }) => {
    troubles.set(operation, { delay, error });
  },
  '/dev/mood': ({ user, mood, after }) => setMood(user, mood, after),
  '/dev/event': order => announce(userOf(order).householdId, order.message),
  '/dev/token': order => sessionToken(userOf(order)),
  '/dev/expire': order => endSessions(userOf(order).id),
  '/dev/hang-up': order => closeChannelsOfUser(userOf(order).id),
};

export async function handleDevRequest(request: IncomingMessage, response: ServerResponse) {
  const lever = devLevers[request.url ?? ''];
  if (!lever) return response.writeHead(404).end();
  try {
    let body = '';
    for await (const part of request) body += part;
    const answer = await lever(JSON.parse(body || '{}'));
    response.writeHead(200, { 'content-type': 'application/json' });
    response.end(JSON.stringify(answer ?? null));
  } catch (error) {
    response.writeHead(400).end(error instanceof Error ? error.message : 'Bad request');
  }
}
