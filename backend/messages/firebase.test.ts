import assert from 'node:assert/strict';
import { test } from 'node:test';
import { pushThroughFirebase } from './firebase.ts';
import { firebase } from './testingFirebase.ts';
import { Undeliverable } from './undeliverable.ts';

const push = {
  title: '2 things expire tomorrow',
  body: 'Strawberries, milk',
  data: { type: 'EXPIRATION_REMINDER', productId: '7' } as const,
};

test('a device receives the message with the data for its screen', async () => {
  await pushThroughFirebase('phone', push);
  const [{ path, message }] = firebase.received;
  assert.equal(path, '/v1/projects/larder/messages:send');
  assert.equal(message.token, 'phone');
  assert.deepEqual(message.notification, { title: push.title, body: push.body });
  assert.deepEqual(message.data, push.data);

  await pushThroughFirebase('phone', push);
  assert.equal(firebase.sessions, 1, 'the session is used again');
  firebase.sessions += 1; // Firebase has ended the session.
  await assert.rejects(pushThroughFirebase('phone', push), /401/);
  await pushThroughFirebase('phone', push);
});

for (const [token, isGone] of [
  ['uninstalled', true],
  ['invented', true],
  ['busy', false],
] as const) {
  test(`a token that is ${token} is ${isGone ? 'given up' : 'tried again'}`, () =>
    assert.rejects(
      pushThroughFirebase(token, push),
      error => error instanceof Undeliverable === isGone,
    ));
}
