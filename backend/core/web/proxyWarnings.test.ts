import assert from 'node:assert/strict';
import type { IncomingMessage } from 'node:http';
import { test } from 'node:test';
import { settings } from '../settings.ts';
import { warnOfProxy } from './proxyWarnings.ts';

const from = (remoteAddress: string, headers: object, url = '/graphql') =>
  ({ headers, url, socket: { remoteAddress } }) as unknown as IncomingMessage;

test('what is wrong with a proxy is said once, and a right one isn’t mentioned', ({ mock }) => {
  const warn = mock.method(console, 'warn', () => {});
  const heard = () => {
    const warnings = warn.mock.calls.map(({ arguments: [text] }) => String(text));
    warn.mock.resetCalls();
    return warnings;
  };
  settings.publicUrl = 'https://larder.example';
  const origin = settings.publicUrl;
  settings.trustedProxies = ['10.0.0.1'];

  warnOfProxy(from('10.0.0.1', { origin, 'x-forwarded-for': '8.8.8.8' }));
  // A stranger who forges the header is no proxy of this server.
  warnOfProxy(from('8.8.8.8', { 'x-forwarded-for': '1.1.1.1' }));
  assert.deepEqual(heard(), []);

  for (const [request, words] of [
    [
      from('::ffff:10.0.0.2', { origin, 'x-forwarded-for': '8.8.8.8' }),
      /TRUSTED_PROXIES.* 10\.0\.0\.2/,
    ],
    [from('10.0.0.1', { origin }), /X-Forwarded-For/],
    [from('10.0.0.1', { 'x-forwarded-for': '8.8.8.8' }, '/ws/general/token/'), /Upgrade/],
  ] as const) {
    warnOfProxy(request);
    warnOfProxy(request);
    const warnings = heard();
    assert.equal(warnings.length, 1);
    assert.match(warnings[0], words);
  }
});
