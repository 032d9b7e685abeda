import assert from 'node:assert/strict';
import { once } from 'node:events';
import { writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { after, test } from 'node:test';
import { exportPKCS8, generateKeyPair, jwtVerify } from 'jose';
import { settings } from '../core/settings.ts';
import { sendPush } from './push.ts';
import { Undeliverable } from './undeliverable.ts';

const { publicKey, privateKey } = await generateKeyPair('RS256', { extractable: true });

const refusalOf = (code: number, status: string, detail: object) => ({
  code,
  body: { error: { code, status, details: [detail] } },
});

/** What Firebase answers for these tokens. */
const REFUSALS: Record<string, ReturnType<typeof refusalOf>> = {
  uninstalled: refusalOf(404, 'NOT_FOUND', { errorCode: 'UNREGISTERED' }),
  invented: refusalOf(400, 'INVALID_ARGUMENT', { fieldViolations: [{ field: 'message.token' }] }),
  busy: refusalOf(503, 'UNAVAILABLE', { errorCode: 'UNAVAILABLE' }),
};

const received: { path?: string; message: Record<string, unknown> }[] = [];
let sessions = 0;

// Stands in for Google's sign-in and for Firebase, and is as strict as they are.
const firebase = createServer(async (request, response) => {
  const body = await text(request);
  const answer = (code: number, content: object) =>
    response.writeHead(code, { 'content-type': 'application/json' }).end(JSON.stringify(content));
  if (request.url === '/token') {
    const form = new URLSearchParams(body);
    assert.equal(form.get('grant_type'), 'urn:ietf:params:oauth:grant-type:jwt-bearer');
    const { payload } = await jwtVerify(form.get('assertion') ?? '', publicKey, {
      issuer: 'sender@larder.example',
      audience: `${address}/token`,
      maxTokenAge: '1 hour',
    });
    assert.equal(payload.scope, 'https://www.googleapis.com/auth/firebase.messaging');
    sessions += 1;
    return answer(200, { access_token: `session ${sessions}`, expires_in: 3600 });
  }
  if (request.headers.authorization !== `Bearer session ${sessions}`) return answer(401, {});
  const { message } = JSON.parse(body);
  const values = Object.values(message.data);
  if (values.some(value => typeof value !== 'string')) return answer(400, {});
  const refusal = REFUSALS[message.token];
  if (refusal) return answer(refusal.code, refusal.body);
  received.push({ path: request.url, message });
  return answer(200, { name: 'projects/larder/messages/1' });
});
firebase.listen(0);
await once(firebase, 'listening');
after(() => firebase.close());
const address = `http://localhost:${(firebase.address() as AddressInfo).port}`;

settings.firebaseUrl = address;
const account = join(settings.dataDir, 'firebase.json');
writeFileSync(
  account,
  JSON.stringify({
    project_id: 'larder',
    client_email: 'sender@larder.example',
    private_key: await exportPKCS8(privateKey),
    token_uri: `${address}/token`,
  }),
);

const push = {
  title: '2 things expire tomorrow',
  body: 'Strawberries, milk',
  data: { type: 'EXPIRATION_REMINDER', productId: '7' } as const,
};

test('a device receives the message with the data for its screen', async () => {
  await sendPush(account, 'phone', push);
  const [{ path, message }] = received;
  assert.equal(path, '/v1/projects/larder/messages:send');
  assert.equal(message.token, 'phone');
  assert.deepEqual(message.notification, { title: push.title, body: push.body });
  assert.deepEqual(message.data, push.data);

  await sendPush(account, 'phone', push);
  assert.equal(sessions, 1, 'the session is used again');
  sessions += 1; // Firebase has ended the session.
  await assert.rejects(sendPush(account, 'phone', push), /401/);
  await sendPush(account, 'phone', push);
});

for (const [token, isGone] of [
  ['uninstalled', true],
  ['invented', true],
  ['busy', false],
] as const) {
  test(`a token that is ${token} is ${isGone ? 'given up' : 'tried again'}`, () =>
    assert.rejects(
      sendPush(account, token, push),
      error => error instanceof Undeliverable === isGone,
    ));
}
