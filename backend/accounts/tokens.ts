import { randomUUID } from 'node:crypto';
import { errors, jwtVerify, SignJWT } from 'jose';
import { closeChannelsOfSession } from '../core/changes/openChannels.ts';
import { one, run } from '../core/database/database.ts';
import { secret } from '../core/database/secret.ts';
import { DAY_MS } from '../core/dates/durations.ts';
import { acceptsToken, type User } from '../core/graphql/context.ts';
import { refuse } from '../core/refusals/errors.ts';
import { ANSWERS } from '../schema/answers.ts';
import { userById } from './accounts.ts';

export const DAYS_VALID = 60;

/** Tokens that a device gets by renewing an earlier one belong to the same session. */
export const sessionToken = (
  { id, tokenVersion, accountKey }: Pick<User, 'id' | 'tokenVersion' | 'accountKey'>,
  session: string = randomUUID(),
) =>
  new SignJWT({ tokenVersion, accountKey, session })
    .setProtectedHeader({ alg: 'HS256' })
    .setSubject(String(id))
    .setExpirationTime(`${DAYS_VALID} days`)
    .sign(secret);

const isEnded = (session = '') =>
  one`SELECT 1 FROM endedSessions WHERE session = ${session}` !== undefined;

/** Makes all tokens of the session invalid, and tells its device nothing more. */
export function endSession(session: string) {
  run`DELETE FROM endedSessions WHERE endedAt < ${Date.now() - DAYS_VALID * DAY_MS}`;
  run`INSERT OR IGNORE INTO endedSessions (session, endedAt) VALUES (${session}, ${Date.now()})`;
  run`DELETE FROM devices WHERE session = ${session}`;
  closeChannelsOfSession(session);
}

/** The application signs the user out when it reads exactly one of these two messages. */
const expired = () => refuse(ANSWERS.sessionExpired, 'UNAUTHENTICATED');
const unreadable = () => refuse(ANSWERS.unreadableToken, 'UNAUTHENTICATED');

type Claims = {
  sub?: string;
  exp?: number;
  tokenVersion: number;
  accountKey?: string | null;
  session?: string;
};

/** Devices send the same token with each request. */
const verified = new Map<string, Claims>();
const MOST_REMEMBERED = 10_000;

/** Returns what a token says about its owner, if it was read lately. */
export function knownToken(token: string): Claims | undefined {
  const known = verified.get(token);
  return known?.exp && known.exp * 1000 > Date.now() ? known : undefined;
}

/** Returns what a token says about its owner, if this server has signed it. */
export async function readToken(token: string): Promise<Claims> {
  const known = knownToken(token);
  if (known) return known;
  const { payload } = await jwtVerify<Claims>(token, secret, { algorithms: ['HS256'] }).catch(
    error => (error instanceof errors.JWTExpired ? expired() : unreadable()),
  );
  if (verified.size >= MOST_REMEMBERED) verified.clear();
  verified.set(token, payload);
  return payload;
}

/** Returns the user to whom a token belongs, unless the session has ended since. */
export function sessionIn(claims: Claims): { user: User; session?: string } {
  const { sub, session } = claims;
  const user = userById(Number(sub));
  const isOpen = user && acceptsToken(user, claims) && !isEnded(session);
  return isOpen ? { user, session } : expired();
}

export const sessionOf = async (token: string) => sessionIn(await readToken(token));
