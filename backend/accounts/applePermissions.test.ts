import assert from 'node:assert/strict';
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { after, test } from 'node:test';
import { jwtVerify } from 'jose';
import { all, one } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { publicKey } from '../messages/testingApple.ts';
import { createUser, deleteUser } from './accounts.ts';
import { endPermissions, keepPermission } from './applePermissions.ts';
import './tables.ts';

let isDown = false;
const revoked: string[] = [];

// Stands in for Apple's sign-in service.
const server = createServer(async (request, response) => {
  const form = Object.fromEntries(new URLSearchParams(await text(request)));
  const verified = await jwtVerify(form.client_secret, publicKey, {
    issuer: 'TEAM',
    subject: 'com.larderix.app',
    audience: 'https://appleid.apple.com',
    requiredClaims: ['exp'],
  }).catch(() => null);
  if (isDown || !verified || form.client_id !== 'com.larderix.app') {
    response.writeHead(isDown ? 503 : 400).end();
    return;
  }
  if (request.url === '/auth/revoke') revoked.push(form.token);
  response.end(JSON.stringify({ refresh_token: `refreshed by ${form.code}` }));
}).listen(0);
await once(server, 'listening');
after(() => server.close());
settings.appleSignInUrl = `http://localhost:${(server.address() as AddressInfo).port}`;

test('Apple hears of a deleted account, also if its service is down at that moment', async () => {
  const user = createUser({ firstName: 'Olive' });
  await keepPermission(user.id, 'first code');
  await keepPermission(user.id, 'second code');
  assert.doesNotMatch(JSON.stringify(all('SELECT * FROM applePermissions')), /refreshed/);

  await endPermissions();
  deleteUser(user);
  isDown = true;
  await endPermissions();
  assert.deepEqual(revoked, []);

  isDown = false;
  await endPermissions();
  assert.deepEqual(revoked, ['refreshed by second code']);
  assert.equal(one('SELECT 1 FROM applePermissions'), undefined);
});
