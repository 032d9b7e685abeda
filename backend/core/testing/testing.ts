import assert from 'node:assert/strict';
import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { after } from 'node:test';
import { WebSocket } from 'ws';
import { startServer } from '../../server.ts';
import type { News } from '../changes/changes.ts';
import { scalar } from '../database/database.ts';
import { settings } from '../settings.ts';
import { columnsThatLosePictures } from './testingPictures.ts';

const server = await startServer(0);
after(server.close);
after(() =>
  assert.deepEqual(
    columnsThatLosePictures(),
    [],
    'Add keepPicturesIn(…) to the tables.ts of these columns, or people lose their pictures',
  ),
);

export const { address } = server;

type Answer<Data> = {
  data: Data;
  errors?: { message: string }[];
  extensions: {
    age: { number: number; areas: string[]; news: News };
    isGone?: boolean;
    overtaken?: string[];
  };
};

/**
 * Sends an operation as the application does. Pass the type of the data that the test reads: `ask<{
 * me: { id: string } }>`.
 */
export async function ask<Data = Record<string, never>>(
  token: string | null,
  query: string,
  variables: Record<string, unknown> = {},
  headers: Record<string, string> = {},
): Promise<Answer<Data>> {
  const response = await fetch(`${address}/graphql`, {
    method: 'POST',
    headers: {
      'content-type': 'application/json',
      ...(token && { authorization: `Bearer ${token}` }),
      'change-id': randomUUID(),
      ...headers,
    },
    body: JSON.stringify({ query, variables }),
  });
  return (await response.json()) as Answer<Data>;
}

/** Returns a function that sends operations from another address, as if through a proxy. */
export function askFrom(callerAddress: string) {
  settings.trustedProxies = ['127.0.0.1', '::1'];
  return <Data>(token: string | null, query: string, variables = {}) =>
    ask<Data>(token, query, variables, { 'x-forwarded-for': callerAddress });
}

/** Sends one mutation and returns its answer. Rejects if the back end reports an error. */
export async function change<Answer = { success: boolean; message: string | null }>(
  token: string | null,
  mutation: string,
) {
  const { data, errors } = await ask<Record<string, Answer>>(token, `mutation { ${mutation} }`);
  if (errors) throw new Error(errors[0].message);
  return Object.values(data)[0];
}

/** Creates a guest with a household of their own, and returns their session token. */
export async function newGuest() {
  const { user } = await change<{ user: { token: string } }>(
    null,
    'registerUser(input: { isRegistered: false }) { user { token } }',
  );
  return user.token;
}

/** Moves somebody into another person's household. */
export async function moveIn(newcomer: string, host: string) {
  const { data } = await ask<{ me: { household: { id: string } } }>(
    host,
    '{ me { household { id } } }',
  );
  await change(
    newcomer,
    `addUserToHouseholdMutation(householdId: ${data.me.household.id}) { message }`,
  );
}

/** Returns the session token of one of the seeded users. */
export async function signIn(
  firstName: 'Nora' | 'Sam' | 'Grace' | 'Hazel',
  password = settings.seedPassword,
) {
  const { data } = await ask<{ loginUser: { message?: string; user?: { token: string } } }>(
    null,
    `mutation ($email: String!, $password: String!) {
      loginUser(input: { email: $email, password: $password }) { message user { token } }
    }`,
    { email: `${firstName.toLowerCase()}@larderix.example`, password },
  );
  if (!data.loginUser.user) throw new Error(data.loginUser.message);
  return data.loginUser.user.token;
}

/** Returns the id of the row that has this text in a column. */
export const idOf = (table: string, column: string, text: string) =>
  scalar<number>(`SELECT id FROM ${table} WHERE ${column} = ?`, text) ??
  assert.fail(`${table} lacks "${text}"`);

export const channel = (token: string, name = 'general') =>
  new WebSocket(`${address.replace('http', 'ws')}/ws/${name}/${token}/`);

export type Message = { payload_type: string; news: News };

/**
 * Connects a device, and waits for its first message. `heard` collects all messages that it
 * receives.
 */
export async function device(token: string) {
  const heard: Message[] = [];
  const socket = channel(token);
  socket.on('message', text => heard.push(JSON.parse(String(text))));
  await once(socket, 'message');
  return { heard, socket };
}
