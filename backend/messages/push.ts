import { readFileSync } from 'node:fs';
import { importPKCS8, SignJWT } from 'jose';
import { settings } from '../core/settings.ts';
import type { PushKind } from './tables.ts';
import { Undeliverable } from './undeliverable.ts';

export type Push = {
  title: string;
  body: string;
  /** Tells the application which screen to open. */
  data: { type: PushKind } & Record<string, string>;
};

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

/** Each sign-in is valid for an hour. */
const USED_FOR_MS = 50 * 60_000;

let access: { token: Promise<string>; until: number } | undefined;

/** Messages that are sent at the same time share one sign-in. */
function accessToken(account: ServiceAccount) {
  if (!access || access.until < Date.now()) {
    access = { token: signIn(account), until: Date.now() + USED_FOR_MS };
    access.token.catch(forgetAccess);
  }
  return access.token;
}

const forgetAccess = () => {
  access = undefined;
};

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
 * Sends a push message to one device. Throws `Undeliverable` if nothing can be sent to this token any
 * more.
 */
export async function sendPush(accountFile: string, token: string, { title, body, data }: Push) {
  const account: ServiceAccount = JSON.parse(readFileSync(accountFile, 'utf8'));
  const access = await accessToken(account);
  const message = {
    token,
    notification: { title, body },
    data,
    // A newer message takes the place of the last one of its type.
    android: { ttl: `${DAY_S}s`, notification: { channel_id: 'default', tag: data.type } },
  };
  const response = await fetch(
    `${settings.firebaseUrl}/v1/projects/${account.project_id}/messages:send`,
    {
      method: 'POST',
      headers: { authorization: `Bearer ${access}`, 'content-type': 'application/json' },
      body: JSON.stringify({ message }),
      signal: AbortSignal.timeout(LONGEST_WAIT_MS),
    },
  );
  if (response.ok) return;
  if (response.status === 401) forgetAccess();
  const refusal: Refusal = await response.json().catch(() => ({}));
  const reason = `Firebase answers ${response.status} ${refusal.error?.status ?? ''}`;
  throw isGone(refusal) ? new Undeliverable(reason) : new Error(reason);
}
