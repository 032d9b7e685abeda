import { all, run } from '../core/database/database.ts';
import { decrypt, encrypt } from '../core/database/secret.ts';
import { settings } from '../core/settings.ts';
import { signForApple } from '../core/web/appleKey.ts';

// Whoever signs in with Apple permits it to this application. Apple wants to hear when the account
// is deleted, so that the permission ends, too.

const LONGEST_WAIT_MS = 10_000;
const PROOF_VALID_S = 300;

async function postToApple(path: 'token' | 'revoke', parameters: Record<string, string>) {
  const client = settings.appleClientId ?? settings.applicationId;
  const expiry = Math.floor(Date.now() / 1000) + PROOF_VALID_S;
  const proof = await signForApple({ sub: client, aud: 'https://appleid.apple.com', exp: expiry });
  return fetch(`${settings.appleSignInUrl}/auth/${path}`, {
    method: 'POST',
    body: new URLSearchParams({
      client_id: client,
      client_secret: proof,
      ...parameters,
    }),
    signal: AbortSignal.timeout(LONGEST_WAIT_MS),
  });
}

/** Keeps what ends the permission later. The code of a sign-in is valid for some minutes. */
export async function keepPermission(userId: number, authorizationCode?: string | null) {
  if (!authorizationCode || !settings.appleKey) return;
  try {
    const response = await postToApple('token', {
      grant_type: 'authorization_code',
      code: authorizationCode,
    });
    if (!response.ok) throw new Error(`Apple answers ${response.status}`);
    const { refresh_token } = await response.json();
    run`
      INSERT INTO applePermissions (userId, refreshToken)
      -- The account may have been deleted meanwhile.
      VALUES ((SELECT id FROM users WHERE id = ${userId}), ${encrypt(refresh_token)})
      ON CONFLICT (userId) DO UPDATE SET refreshToken = excluded.refreshToken`;
  } catch (error) {
    // The next sign-in brings another code.
    console.error(`Apple's permission could not be kept: ${(error as Error).message}`);
  }
}

/**
 * Ends the permissions of deleted accounts. What Apple doesn't take now is tried again another day.
 */
export async function endPermissions() {
  if (!settings.appleKey) return;
  const ended = all<{ id: number; refreshToken: string }>`
    SELECT id, refreshToken FROM applePermissions WHERE userId IS NULL`;
  for (const { id, refreshToken } of ended) {
    try {
      const response = await postToApple('revoke', {
        token: decrypt(refreshToken),
        token_type_hint: 'refresh_token',
      });
      if (!response.ok) throw new Error(`Apple answers ${response.status}`);
      run`DELETE FROM applePermissions WHERE id = ${id}`;
    } catch (error) {
      console.error(`A permission of Apple could not be ended: ${(error as Error).message}`);
    }
  }
}
