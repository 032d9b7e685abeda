import { readFileSync } from 'node:fs';
import { importPKCS8, SignJWT } from 'jose';
import { settings } from '../core/settings.ts';
import type { Push } from './pushMessage.ts';
import { sharedToken } from './sharedToken.ts';
import { Undeliverable } from './undeliverable.ts';

type ServiceAccount = {
  project_id: string;
  client_email: string;
  private_key: string;
  token_uri: string;
};

const SCOPE = 'https://www.googleapis.com/auth/firebase.messaging';
const LONGEST_WAIT_MS = 10_000;
const DAY_S = 86_400;

async function signIn(account: ServiceAccount) {
  const assertion = await new SignJWT({ scope: SCOPE })
    .setProtectedHeader({ alg: 'RS256' })
    .setIssuer(account.client_email)
    .setAudience(account.token_uri)
    .setIssuedAt()
    .setExpirationTime('1 hour')
    .sign(await importPKCS8(account.private_key, 'RS256'));
  const response = await fetch(account.token_uri, {
    method: 'POST',
    body: new URLSearchParams({
      grant_type: 'urn:ietf:params:oauth:grant-type:jwt-bearer',
      assertion,
    }),
    signal: AbortSignal.timeout(LONGEST_WAIT_MS),
  });
  if (!response.ok) throw new Error(`Firebase refuses the service account: ${response.status}`);
  const { access_token } = await response.json();
  return access_token as string;
}

const access = sharedToken(signIn);

type Refusal = {
  error?: {
    status?: string;
    details?: { errorCode?: string; fieldViolations?: { field?: string }[] }[];
  };
};

/** Whether the device has uninstalled the application, or its token belongs to another service. */
const isGone = ({ error }: Refusal) =>
  (error?.details ?? []).some(
    ({ errorCode = '', fieldViolations = [] }) =>
      ['UNREGISTERED', 'SENDER_ID_MISMATCH'].includes(errorCode) ||
      fieldViolations.some(({ field }) => field === 'message.token'),
  );

/**
 * Sends a push message to one Android phone. Throws `Undeliverable` if nothing can be sent to
 * this token any more.
 */
export async function pushThroughFirebase(
  token: string,
  { title, body, data, subject = data.type, secondsValid = DAY_S }: Push,
) {
  const account: ServiceAccount = JSON.parse(readFileSync(settings.firebaseAccount ?? '', 'utf8'));
  const authorization = `Bearer ${await access.get(account)}`;
  const message = {
    token,
    notification: { title, body },
    data,
    android: { ttl: `${secondsValid}s`, notification: { channel_id: 'default', tag: subject } },
  };
  const response = await fetch(
    `${settings.firebaseUrl}/v1/projects/${account.project_id}/messages:send`,
    {
      method: 'POST',
      headers: { authorization, 'content-type': 'application/json' },
      body: JSON.stringify({ message }),
      signal: AbortSignal.timeout(LONGEST_WAIT_MS),
    },
  );
  if (response.ok) return;
  if (response.status === 401) access.forget();
  const refusal: Refusal = await response.json().catch(() => ({}));
  const reason = `Firebase answers ${response.status} ${refusal.error?.status ?? ''}`;
  throw isGone(refusal) ? new Undeliverable(reason) : new Error(reason);
}
