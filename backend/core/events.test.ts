import assert from 'node:assert/strict';
import { once } from 'node:events';
import { connect } from 'node:net';
import { test } from 'node:test';
import { WebSocket } from 'ws';
import { address, ask, signIn } from './testing.ts';

const channel = (token: string) =>
  new WebSocket(`${address.replace('http', 'ws')}/ws/general/${token}/`);

test('a change reaches every device of the household, and nobody else', async () => {
  const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);
  const [phone, tablet, housemate, stranger] = [nora, nora, sam, grace].map(channel);
  await Promise.all([phone, tablet, housemate, stranger].map(socket => once(socket, 'open')));
  const heardByStranger: unknown[] = [];
  stranger.on('message', text => heardByStranger.push(text));

  const heard = [phone, tablet, housemate].map(socket => once(socket, 'message'));
  await ask(nora, 'mutation { updateHouseholdMutation(substitutionLevel: 2) { success } }');
  for (const [text] of await Promise.all(heard)) {
    const message = JSON.parse(String(text));
    assert.deepEqual(message, { payload_type: 'new_recipes', recalculating_recipes: false });
  }
  assert.deepEqual(heardByStranger, []);
});

test('a channel needs a valid token', async () => {
  const [error] = await once(channel('made-up'), 'error');
  assert.match(error.message, /401/);
});

/** Asks for a channel by hand, to go on as no browser does. */
async function roughCaller(token: string) {
  const socket = connect(Number(new URL(address).port));
  socket.on('error', () => {});
  await once(socket, 'connect');
  socket.write(
    `GET /ws/general/${token}/ HTTP/1.1\r\nHost: localhost\r\nConnection: Upgrade\r\nUpgrade: websocket\r\nSec-WebSocket-Version: 13\r\nSec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\n\r\n`,
  );
  return socket;
}

test('a caller who sends nonsense or is gone before the answer leaves the server running', async () => {
  const talker = await roughCaller(await signIn('Nora'));
  await once(talker, 'data');
  const withoutMask = Buffer.from([0x81, 0x01, 0x61]);
  talker.write(withoutMask);
  await once(talker, 'close');

  for (let caller = 0; caller < 20; caller++) (await roughCaller('made-up')).resetAndDestroy();
  const { errors } = await ask(null, '{ minVersion }');
  assert.equal(errors, undefined);
});
