import assert from 'node:assert/strict';
import { once } from 'node:events';
import { writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { after } from 'node:test';
import { exportPKCS8, generateKeyPair, jwtVerify } from 'jose';
import { settings } from '../core/settings.ts';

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

type Message = {
  token: string;
  notification: object;
  data: Record<string, string>;
  android: { ttl: string; notification: { tag: string } };
};

export const firebase = {
  received: [] as { path?: string; message: Message }[],
  /** How often the service account has signed in. Only its latest session is valid. */
  sessions: 0,
};

// Stands in for Google's sign-in and for Firebase, and is as strict as they are.
const server = createServer(async (request, response) => {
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
    firebase.sessions += 1;
    return answer(200, { access_token: `session ${firebase.sessions}`, expires_in: 3600 });
  }
  if (request.headers.authorization !== `Bearer session ${firebase.sessions}`)
    return answer(401, {});
  const { message } = JSON.parse(body);
  const values = Object.values(message.data);
  if (values.some(value => typeof value !== 'string')) return answer(400, {});
  const refusal = REFUSALS[message.token];
  if (refusal) return answer(refusal.code, refusal.body);
  firebase.received.push({ path: request.url, message });
  return answer(200, { name: 'projects/larder/messages/1' });
});
server.listen(0);
await once(server, 'listening');
after(() => server.close());
const address = `http://localhost:${(server.address() as AddressInfo).port}`;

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
settings.firebaseAccount = account;
