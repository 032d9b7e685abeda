import { addRow, run } from '../core/database/database.ts';
import { hashOfSecret, newSecret } from '../core/database/secret.ts';
import { MINUTE_MS } from '../core/dates/durations.ts';

// A retailer sends its customer back with a code that opens their cart. Any page could send
// somebody here with the code of another account, so a code only counts together with the
// unguessable state that this server has added to the request, once, and for the user who made it.

/** Some people look for their password first. */
const MINUTES_TO_SIGN_IN = 60;

/**
 * Notes that a user asks a retailer for access to their cart, and returns the state to send along.
 */
export function beginAuthorization(userId: number, storeId: number) {
  const state = newSecret();
  const expiresAt = new Date(Date.now() + MINUTES_TO_SIGN_IN * MINUTE_MS).toISOString();
  run`DELETE FROM authorizations WHERE expiresAt < ${new Date().toISOString()}`;
  addRow('authorizations', { stateHash: hashOfSecret(state), userId, storeId, expiresAt });
  return state;
}

/** Returns whether the code answers a request. A page that loads twice may bring it again. */
export const acceptCode = (state: string, code: string) =>
  run`
    UPDATE authorizations SET codeHash = ${hashOfSecret(code)}
    WHERE stateHash = ${hashOfSecret(state)} AND expiresAt > ${new Date().toISOString()}
      AND (codeHash IS NULL OR codeHash = ${hashOfSecret(code)})` > 0;

/** Returns whether the user may use this code of the retailer, which is possible only once. */
export const redeemCode = (userId: number, storeId: number, code: string) =>
  run`
    DELETE FROM authorizations
    WHERE userId = ${userId} AND storeId = ${storeId} AND codeHash = ${hashOfSecret(code)}
    AND expiresAt > ${new Date().toISOString()}` > 0;
