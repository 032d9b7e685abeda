import assert from 'node:assert/strict';
import { test } from 'node:test';
import { callerLimit } from './callerLimit.ts';
import { networkConcurrencyLimit } from './networkConcurrencyLimit.ts';

const stranger = (callerAddress: string) => ({ user: null, callerAddress });

test('whoever has thousands of IPv6 networks gets little more than others, and their neighbours get enough', () => {
  const limit = callerLimit({ perNetwork: 20, minutes: 1 });
  const allowedFrom = (networks: number[]) =>
    networks
      .map(network => stranger(`2001:db8:1:${network.toString(16)}::1`))
      .filter(caller => Array.from({ length: 20 }, () => limit.allow(caller)).some(Boolean)).length;
  // Providers give many homes 256 networks.
  assert.equal(allowedFrom(Array.from({ length: 256 }, (_, network) => network)), 2);
  // Other phones of the same provider
  assert.equal(allowedFrom([0x1200]), 1);
  // All networks that a rented server can have
  assert.equal(allowedFrom(Array.from({ length: 256 }, (_, network) => 256 * network)), 1);
  assert.equal(limit.allow(stranger('2001:db8:2::1')), true);
});

test('what goes on at the same time is counted for all users of a network, until it ends', () => {
  const limit = networkConcurrencyLimit(2);
  const start = (id: number, callerAddress: string) => limit.start({ user: { id }, callerAddress });
  const [first, second] = [start(1, '2001:db8:5:6::1'), start(2, '2001:db8:5:6::2')];
  assert.equal(start(3, '2001:db8:5:6::3'), undefined);
  assert.ok(start(4, '203.0.113.4'));
  // What was refused doesn't count in the larger networks.
  assert.ok(start(5, '2001:db8:5:7::1') && start(6, '2001:db8:5:7::1'));
  assert.equal(start(7, '2001:db8:5:8::1'), undefined);
  first?.();
  second?.();
  assert.ok(start(7, '2001:db8:5:8::1'));
});

test('who has used little isn’t stopped by what others behind the same address have used up', () => {
  const limit = callerLimit({ perUser: 50, perNetwork: 100, minutes: 1, sparedUse: 5 });
  const [greedy, accomplice, neighbour] = [1, 2, 3].map(id => ({
    user: { id },
    callerAddress: '198.51.100.3',
  }));
  limit.add(greedy, 50);
  limit.add(accomplice, 49);
  limit.add(neighbour, 4);
  assert.deepEqual([greedy, accomplice, neighbour].map(limit.isUsedUp), [true, true, false]);
  assert.equal(limit.isUsedUp(stranger('198.51.100.3')), true);
  const isFirst = limit.partsUsed(neighbour) < limit.partsUsed(stranger('198.51.100.3'));
  assert.ok(isFirst, 'and goes before those who may have used it');
  limit.add(neighbour, 1);
  assert.equal(limit.isUsedUp(neighbour), true);
});
