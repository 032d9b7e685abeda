import { once } from 'node:events';
import { type ClientHttp2Session, connect, type IncomingHttpHeaders } from 'node:http2';
import { text } from 'node:stream/consumers';
import { MINUTE_MS } from '../core/dates/durations.ts';
import { settings } from '../core/settings.ts';
import { signForApple } from '../core/web/appleKey.ts';
import type { Push } from './pushMessage.ts';
import { sharedToken } from './sharedToken.ts';
import { Undeliverable } from './undeliverable.ts';

const LONGEST_WAIT_MS = 10_000;
const DAY_S = 86_400;

const access = sharedToken<void>(() => signForApple());

let connection: ClientHttp2Session | undefined;

/**
 * Apple takes callers who connect for each message for an attack, so messages share a connection.
 */
function openConnection() {
  if (!connection || connection.closed || connection.destroyed) {
    const opened = connect(settings.applePushUrl);
    opened.on('error', () => {
      // Its requests fail with the same error.
    });
    opened.setTimeout(MINUTE_MS, () => opened.destroy());
    opened.unref();
    connection = opened;
  }
  return connection;
}

async function post(path: string, headers: Record<string, string>, body: object) {
  const signal = AbortSignal.timeout(LONGEST_WAIT_MS);
  const opened = openConnection();
  try {
    const request = opened.request({ ':method': 'POST', ':path': path, ...headers }, { signal });
    request.on('error', () => {
      // It may come after the answer was given up.
    });
    request.end(JSON.stringify(body));
    const [{ ':status': status }]: IncomingHttpHeaders[] = await once(request, 'response', {
      signal,
    });
    return { status: Number(status), answer: await text(request) };
  } catch (error) {
    // The next message tries a new connection.
    opened.close();
    throw error;
  }
}

/**
 * The device has uninstalled the application, or its token is for another one or another service.
 */
const GONE = ['BadDeviceToken', 'DeviceTokenNotForTopic', 'ExpiredToken', 'Unregistered'];

function reasonIn(answer: string): string {
  try {
    return JSON.parse(answer).reason ?? '';
  } catch {
    // Something else than Apple's service has answered.
    return '';
  }
}

/**
 * Sends a push message to one iPhone or iPad. Throws `Undeliverable` if nothing can be sent to this
 * token any more.
 */
export async function pushThroughApple(
  token: string,
  { title, body, data, subject = data.type, secondsValid = DAY_S }: Push,
) {
  const { status, answer } = await post(
    `/3/device/${encodeURIComponent(token)}`,
    {
      authorization: `bearer ${await access.get()}`,
      'apns-topic': settings.applicationId,
      'apns-push-type': 'alert',
      'apns-expiration': String(Math.floor(Date.now() / 1000) + secondsValid),
      'apns-collapse-id': subject,
    },
    { aps: { alert: { title, body }, sound: 'default' }, ...data },
  );
  if (status === 200) return;
  const reason = reasonIn(answer);
  if (reason === 'ExpiredProviderToken') access.forget();
  const message = `Apple answers ${status} ${reason}`;
  throw status === 410 || GONE.includes(reason) ? new Undeliverable(message) : new Error(message);
}
