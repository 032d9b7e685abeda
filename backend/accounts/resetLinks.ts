import { addRow, one, run } from '../core/database/database.ts';
import { hashOfSecret, newSecret } from '../core/database/secret.ts';
import { DAY_MS } from '../core/dates/durations.ts';
import { ownAddress } from '../core/web/ownAddress.ts';

/** The page on which the owner of an address chooses a new password. */
export const RESET = '/reset-password';

export type ResetLink = { userId: number; email: string; expiresAt: number };

/**
 * Returns a link that is valid once, usually for a day. Unlike the code in the same mail it can't
 * be guessed, so it also works after somebody else has used up all tries. The database ends it when
 * the account gets another password or address.
 */
export function newResetLink({ userId, email }: Omit<ResetLink, 'expiresAt'>, days = 1) {
  run`DELETE FROM resetLinks WHERE expiresAt < ${Date.now()}`;
  const secret = newSecret();
  const secretHash = hashOfSecret(secret);
  addRow('resetLinks', { secretHash, userId, email, expiresAt: Date.now() + days * DAY_MS });
  return `${ownAddress()}${RESET}/${secret}`;
}

export const resetLinkWith = (secret: string) =>
  one<ResetLink>`
    SELECT userId, email, expiresAt FROM resetLinks WHERE secretHash = ${hashOfSecret(secret)}
    AND expiresAt > ${Date.now()}`;
