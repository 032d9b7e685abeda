import {
  createCipheriv,
  createDecipheriv,
  createHash,
  createHmac,
  randomBytes,
  timingSafeEqual,
} from 'node:crypto';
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

/**
 * Returns a signature that can be part of an address. `purpose` keeps it from being used elsewhere.
 */
export const signatureOf = (purpose: string, text: string) =>
  createHmac('sha256', secret).update(`${purpose}\n${text}`).digest('base64url');

export function isSignatureOf(signature: string, purpose: string, text: string) {
  const expected = Buffer.from(signatureOf(purpose, text));
  const given = Buffer.from(signature);
  return given.length === expected.length && timingSafeEqual(given, expected);
}

/**
 * Returns what a link contains that only one person gets. Nobody can guess it, so a fast hash
 * suffices to store it.
 */
export const newSecret = () => randomBytes(32).toString('base64url');

export const hashOfSecret = (secret: string) =>
  createHash('sha256').update(secret).digest('base64url');

const CIPHER = 'aes-256-gcm';
const IV_BYTES = 12;
const TAG_BYTES = 16;

/** Encrypts what nobody must learn from a copy of the database. */
export function encrypt(text: string) {
  const iv = randomBytes(IV_BYTES);
  const cipher = createCipheriv(CIPHER, secret, iv);
  const encrypted = Buffer.concat([cipher.update(text), cipher.final()]);
  return Buffer.concat([iv, cipher.getAuthTag(), encrypted]).toString('base64');
}

export function decrypt(text: string) {
  const bytes = Buffer.from(text, 'base64');
  const decipher = createDecipheriv(CIPHER, secret, bytes.subarray(0, IV_BYTES));
  decipher.setAuthTag(bytes.subarray(IV_BYTES, IV_BYTES + TAG_BYTES));
  const rest = bytes.subarray(IV_BYTES + TAG_BYTES);
  return Buffer.concat([decipher.update(rest), decipher.final()]).toString();
}
