import type { IncomingMessage, ServerResponse } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { one, run } from './database.ts';
import { refuse } from './errors.ts';
import { announce, type GeneralMessage, hangUp } from './events.ts';
import { sentMails } from './mail.ts';

type Trouble = { delay?: number; error?: string };

/** By operation name; each strikes once. */
const troubles = new Map<string, Trouble>();

export async function sufferTrouble(operation?: string | null) {
  const trouble = troubles.get(operation ?? '');
  if (!trouble) return;
  troubles.delete(operation ?? '');
  await wait(trouble.delay ?? 0);
  if (trouble.error) refuse(trouble.error);
}

type Order = Trouble & { operation: string; email: string; message: GeneralMessage };

const userOf = ({ email }: Order) =>
  one<{ id: number; householdId: number }>('SELECT * FROM users WHERE email = ?', email) ??
  refuse('No user has this e-mail address');

/** For trying things out: each is a POST with a JSON body, and answers JSON. */
const levers: Record<string, (order: Order) => unknown> = {
  '/dev/outbox': () => sentMails(),
  '/dev/trouble': ({ operation, delay, error }) => troubles.set(operation, { delay, error }).size,
  '/dev/event': order => announce(userOf(order).householdId, order.message),
  '/dev/hang-up': order => hangUp(userOf(order).id),
  '/dev/expire': order =>
    run('UPDATE users SET tokenVersion = tokenVersion + 1 WHERE id = ?', userOf(order).id),
};

export async function pullLever(request: IncomingMessage, response: ServerResponse) {
  const lever = levers[request.url ?? ''];
  if (!lever) return response.writeHead(404).end();
  try {
    let body = '';
    for await (const part of request) body += part;
    const answer = lever(JSON.parse(body || '{}'));
    response.writeHead(200, { 'content-type': 'application/json' });
    response.end(JSON.stringify(answer ?? null));
  } catch (error) {
    response.writeHead(400).end(error instanceof Error ? error.message : 'Bad request');
  }
}
