import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { User } from '../core/context.ts';
import { one } from '../core/database.ts';
import { refuse } from '../core/errors.ts';
import { settings } from '../core/settings.ts';

const DAYS_VALID = 60;

const secret = readSecret();

function readSecret() {
  const file = join(settings.dataDir, 'secret');
  if (!existsSync(file)) writeFileSync(file, randomBytes(32).toString('hex'), { mode: 0o600 });
  return readFileSync(file, 'utf8');
}

export const sign = (text: string) => createHmac('sha256', secret).update(text).digest('base64url');

export function isSignedWith(signature: string, text: string) {
  const expected = Buffer.from(sign(text));
  const given = Buffer.from(signature);
  return given.length === expected.length && timingSafeEqual(given, expected);
}

/** Stands in socket addresses too, so it holds only characters that an address can carry. */
export function sessionToken(
  { id, tokenVersion }: Pick<User, 'id' | 'tokenVersion'>,
  expiresAt = Date.now() + DAYS_VALID * 24 * 3600 * 1000,
) {
  const claims = `session.${id}.${tokenVersion}.${Math.round(expiresAt / 1000)}`;
  return `${claims}.${sign(claims)}`;
}

/** The application signs out on exactly these two messages. */
export function userOfToken(token: string): User {
  const [purpose, id, version, expiresAt, signature = ''] = token.split('.');
  const isOurs = isSignedWith(signature, [purpose, id, version, expiresAt].join('.'));
  if (!isOurs || purpose !== 'session') refuse('Error decoding signature', 'UNAUTHENTICATED');
  const user = one<User>('SELECT * FROM users WHERE id = ?', Number(id));
  const isOver = Number(expiresAt) * 1000 < Date.now() || user?.tokenVersion !== Number(version);
  if (!user || isOver) refuse('Signature has expired', 'UNAUTHENTICATED');
  return user;
}
