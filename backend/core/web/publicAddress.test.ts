import assert from 'node:assert/strict';
import { createSocket } from 'node:dgram';
import { lookup, Resolver } from 'node:dns/promises';
import { once } from 'node:events';
import { test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { fetchPublic } from './publicAddress.ts';

test('names that never answer hold up no other name', { timeout: 5000 }, async t => {
  const silentServer = createSocket('udp4').bind(0, '127.0.0.1');
  t.after(() => silentServer.close());
  await once(silentServer, 'listening');
  let questions = 0;
  silentServer.on('message', () => {
    questions += 1;
  });
  const silent = new Resolver();
  silent.setServers([`127.0.0.1:${silentServer.address().port}`]);
  for (const method of ['resolve4', 'resolve6'] as const) {
    const resolve = Resolver.prototype[method] as (name: string) => Promise<string[]>;
    t.mock.method(Resolver.prototype, method, (name: string) => resolve.call(silent, name));
  }

  const names = Array.from({ length: 20 }, (_, place) => `silent-${place}.example`);
  const fetching = Promise.allSettled(
    names.map(name => fetchPublic(new URL(`https://${name}`), 1)),
  );
  while (questions < 2 * names.length) await wait(10);
  assert.ok(await lookup('localhost'));
  silent.cancel();
  const ends = await fetching;
  assert.ok(ends.every(({ status }) => status === 'rejected'));
});
