import assert from 'node:assert/strict';
import { test } from 'node:test';
import { pushThroughApple } from './apple.ts';
import { apple } from './testingApple.ts';
import { Undeliverable } from './undeliverable.ts';

const push = {
  title: '2 things expire tomorrow',
  body: 'Strawberries, milk',
  data: { type: 'EXPIRATION_REMINDER', productId: '7' } as const,
};

test('an iPhone receives the message with the data for its screen', async () => {
  await Promise.all([pushThroughApple('phone', push), pushThroughApple('tablet', push)]);
  const [{ headers, payload }] = apple.received;
  assert.deepEqual(payload, {
    aps: { alert: { title: push.title, body: push.body }, sound: 'default' },
    ...push.data,
  });
  assert.equal(headers['apns-collapse-id'], 'EXPIRATION_REMINDER');
  assert.equal(apple.connections.size, 1, 'messages share a connection');
  assert.equal(apple.accessTokens.size, 1, 'messages share an access token');
});

test('after a lost connection or an expired access token, the next message arrives', async () => {
  for (const connection of apple.connections) connection.destroy();
  await pushThroughApple('phone', push).catch(() => {});
  await pushThroughApple('phone', push);

  for (const token of apple.accessTokens) apple.expired.add(token);
  await assert.rejects(pushThroughApple('phone', push), /ExpiredProviderToken/);
  await pushThroughApple('phone', push);
});

for (const [token, isGone] of [
  ['uninstalled', true],
  ['outdated', true],
  ['invented', true],
  ['flooded', false],
  ['busy', false],
] as const) {
  test(`a token that is ${token} is ${isGone ? 'given up' : 'tried again'}`, () =>
    assert.rejects(
      pushThroughApple(token, push),
      error => error instanceof Undeliverable === isGone,
    ));
}
