import { readFileSync } from 'node:fs';
import { importPKCS8, type JWTPayload, SignJWT } from 'jose';
import { settings } from '../settings.ts';

/** Returns a token that proves to Apple's services who calls them. */
export async function signForApple(claims: JWTPayload = {}) {
  const key = await importPKCS8(readFileSync(settings.appleKey ?? '', 'utf8'), 'ES256');
  return new SignJWT(claims)
    .setProtectedHeader({ alg: 'ES256', kid: settings.appleKeyId })
    .setIssuer(settings.appleTeamId ?? '')
    .setIssuedAt()
    .sign(key);
}
