import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto';
import { readFileSync, renameSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { settings } from '../settings.ts';

/** Only this server knows it, so that nobody else can make its tokens and links. */
export const secret = readSecret();

function readSecret() {
  const file = join(settings.dataDir, 'secret');
  // The file gets its name only when its contents are on the disk, because a power cut could
  // otherwise leave it empty.
  if (!statSync(file, { throwIfNoEntry: false })?.size) {
    writeFileSync(`${file}.new`, randomBytes(32), { mode: 0o600, flush: true });
    renameSync(`${file}.new`, file);
  }
  return readFileSync(file);
}

/** Returns a signature that can be part of an address. `purpose` keeps it from being used elsewhere. */
export const signatureOf = (purpose: string, text: string) =>
  createHmac('sha256', secret).update(`${purpose}\n${text}`).digest('base64url');

export function isSignatureOf(signature: string, purpose: string, text: string) {
  const expected = Buffer.from(signatureOf(purpose, text));
  const given = Buffer.from(signature);
  return given.length === expected.length && timingSafeEqual(given, expected);
}
