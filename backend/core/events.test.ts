import assert from 'node:assert/strict';
import { once } from 'node:events';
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
