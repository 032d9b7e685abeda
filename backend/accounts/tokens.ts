import { randomBytes, randomUUID } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { errors, jwtVerify, SignJWT } from 'jose';
import type { User } from '../core/context.ts';
import { refuse } from '../core/errors.ts';
import { settings } from '../core/settings.ts';
import { userById } from './accounts.ts';

const secret = readSecret();

function readSecret() {
  const file = join(settings.dataDir, 'secret');
  if (!existsSync(file)) writeFileSync(file, randomBytes(32), { mode: 0o600 });
  return readFileSync(file);
}

/** A device's tokens follow each other; all of one sign-in name the same session. */
export const sessionToken = (
  { id, tokenVersion }: Pick<User, 'id' | 'tokenVersion'>,
  session: string = randomUUID(),
) =>
  new SignJWT({ tokenVersion, session })
    .setProtectedHeader({ alg: 'HS256' })
    .setSubject(String(id))
    .setExpirationTime('60 days')
    .sign(secret);

/** The application signs its user out on exactly these two messages. */
const expired = () => refuse('Signature has expired', 'UNAUTHENTICATED');
const unreadable = () => refuse('Error decoding signature', 'UNAUTHENTICATED');

export async function sessionOf(token: string): Promise<{ user: User; session?: string }> {
  const { payload } = await jwtVerify<{ tokenVersion: number; session?: string }>(token, secret, {
    algorithms: ['HS256'],
  }).catch(error => (error instanceof errors.JWTExpired ? expired() : unreadable()));
  const { sub, tokenVersion, session } = payload;
  const user = userById(Number(sub));
  const isOpen = user?.tokenVersion === tokenVersion || (session && user?.keptSession === session);
  return user && isOpen ? { user, session } : expired();
}
