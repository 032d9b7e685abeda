import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

const derive = promisify<string, Buffer, number, Buffer>(scrypt);

export const PASSWORD_TOO_SHORT = 'Password must be at least 6 characters long';

// Counts without the spaces around it, because the sign-in form removes them.
export const isLongEnough = (password: string) => password.trim().length >= 6;

export async function hashPassword(password: string) {
  const salt = randomBytes(16);
  const hash = await derive(password, salt, 32);
  return `${salt.toString('base64')}:${hash.toString('base64')}`;
}

export async function isPassword(password: string, stored: string | null) {
  if (!stored) return false;
  const [salt, hash] = stored.split(':').map(part => Buffer.from(part, 'base64'));
  return timingSafeEqual(await derive(password, salt, hash.length), hash);
}
