import { once } from 'node:events';
import { writeFileSync } from 'node:fs';
import { createServer, type IncomingHttpHeaders, type ServerHttp2Session } from 'node:http2';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { after } from 'node:test';
import { exportPKCS8, generateKeyPair, jwtVerify } from 'jose';
import { settings } from '../core/settings.ts';

const { publicKey, privateKey } = await generateKeyPair('ES256', { extractable: true });

export { publicKey };

/** What Apple answers for these tokens. */
const REFUSALS: Record<string, [status: number, reason: string]> = {
  uninstalled: [410, 'Unregistered'],
  outdated: [410, 'ExpiredToken'],
  invented: [400, 'BadDeviceToken'],
  flooded: [429, 'TooManyRequests'],
  busy: [503, 'ServiceUnavailable'],
};

const MOST_BYTES = 4096;

type Received = { token: string; headers: IncomingHttpHeaders; payload: Record<string, unknown> };

export const apple = {
  received: [] as Received[],
  connections: new Set<ServerHttp2Session>(),
  /** The access tokens that were used. */
  accessTokens: new Set<string>(),
  /** Access tokens that count as too old. */
  expired: new Set<string>(),
};

async function isKnown(accessToken: string) {
  try {
    const { protectedHeader } = await jwtVerify(accessToken, publicKey, {
      issuer: 'TEAM',
      algorithms: ['ES256'],
      maxTokenAge: '1 hour',
    });
    return protectedHeader.kid === 'KEY';
  } catch {
    return false;
  }
}

async function refusalOf(headers: IncomingHttpHeaders, token: string, body: string) {
  const [scheme, accessToken = ''] = headers.authorization?.split(' ') ?? [];
  if (scheme !== 'bearer') return [403, 'MissingProviderToken'];
  if (!(await isKnown(accessToken))) return [403, 'InvalidProviderToken'];
  if (apple.expired.has(accessToken)) return [403, 'ExpiredProviderToken'];
  apple.accessTokens.add(accessToken);
  if (headers['apns-topic'] !== 'com.larderix.app') return [400, 'BadTopic'];
  if (headers['apns-push-type'] !== 'alert') return [400, 'InvalidPushType'];
  if (!(Number(headers['apns-expiration']) > Date.now() / 1000)) return [400, 'BadExpirationDate'];
  if (String(headers['apns-collapse-id']).length > 64) return [400, 'BadCollapseId'];
  if (body.length > MOST_BYTES) return [413, 'PayloadTooLarge'];
  return REFUSALS[token];
}

// Stands in for Apple's push service, and is as strict as its documentation.
const server = createServer(async (request, response) => {
  const body = await text(request);
  const [, token] = /^\/3\/device\/(\w+)$/.exec(request.url) ?? [];
  const refusal = token ? await refusalOf(request.headers, token, body) : [404, 'BadPath'];
  if (refusal) {
    const [status, reason] = refusal;
    response.writeHead(Number(status)).end(JSON.stringify({ reason }));
    return;
  }
  apple.received.push({ token, headers: request.headers, payload: JSON.parse(body) });
  response.writeHead(200).end();
});
server.on('session', session => {
  apple.connections.add(session);
  session.on('close', () => apple.connections.delete(session));
});
server.listen(0);
await once(server, 'listening');
after(() => server.close());

const key = join(settings.dataDir, 'apple.p8');
writeFileSync(key, await exportPKCS8(privateKey));
Object.assign(settings, {
  applePushUrl: `http://localhost:${(server.address() as AddressInfo).port}`,
  appleKey: key,
  appleKeyId: 'KEY',
  appleTeamId: 'TEAM',
});
