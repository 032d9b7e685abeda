import assert from 'node:assert/strict';
import { test } from 'node:test';
import { callerLimit } from './callerLimit.ts';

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
