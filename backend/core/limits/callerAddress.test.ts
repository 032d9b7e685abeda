import assert from 'node:assert/strict';
import { test } from 'node:test';
import { settings } from '../settings.ts';
import { callerAddress, networksOf } from './callerAddress.ts';

const request = (remoteAddress: string, forwardedFor?: string) => ({
  socket: { remoteAddress },
  headers: { 'x-forwarded-for': forwardedFor },
});

for (const [caller, remote, forwarded, expected] of [
  ['somebody without a proxy', '::ffff:203.0.113.7', undefined, '203.0.113.7'],
  ['somebody who invents a proxy', '203.0.113.7', '198.51.100.1', '203.0.113.7'],
  ['somebody behind the proxy', '::ffff:127.0.0.1', '203.0.113.7', '203.0.113.7'],
  ['somebody who lies to the proxy', '127.0.0.1', '198.51.100.1, 203.0.113.7', '203.0.113.7'],
  ['somebody behind two proxies', '127.0.0.1', '203.0.113.7, 10.0.0.2', '203.0.113.7'],
  ['the proxy itself', '127.0.0.1', undefined, '127.0.0.1'],
] as const) {
  test(`${caller} is known by the own address`, () => {
    settings.trustedProxies = ['127.0.0.1', '10.0.0.2'];
    assert.equal(callerAddress(request(remote, forwarded)), expected);
  });
}

test('addresses of one IPv6 connection count as one network, and belong to those of its provider', () => {
  for (const [address, ...networks] of [
    ['203.0.113.7', '203.0.113.7'],
    ['::ffff:203.0.113.7', '203.0.113.7'],
    ['::ffff:cb00:7107', '203.0.113.7'],
    ['2001:db8:1:2::7', '2001:db8:1:2', '2001:db8:1:00', '2001:db8:1'],
    ['2001:DB8:1:1234:3:4:5:6', '2001:db8:1:1234', '2001:db8:1:12', '2001:db8:1'],
    ['2001:db8::3:4:5:6', '2001:db8:0:0', '2001:db8:0:00', '2001:db8:0'],
  ]) {
    assert.deepEqual(networksOf(address), networks);
  }
});
