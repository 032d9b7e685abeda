import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import type { Context } from '../core/graphql/context.ts';
import { regionOf } from '../core/limits/callerAddress.ts';
import { fairQueue } from '../core/processes/fairQueue.ts';

/** Who wants to know. The server itself has no address. */
type Caller = Pick<Context, 'callerAddress'>;
const SERVER = { callerAddress: '' };

const deriveAtOnce = promisify<string, Buffer, number, Buffer>(scrypt);

/**
 * Passwords are slow on purpose. Node.js has four threads for such work, and half of them are left
 * to everything else that needs them: tokens, files and compressed answers.
 */
const inTurn = fairQueue(2);

const derive = (password: string, salt: Buffer, bytes: number, { callerAddress }: Caller) =>
  inTurn({ region: regionOf(callerAddress) }, () => deriveAtOnce(password, salt, bytes));

export const PASSWORD_TOO_SHORT = 'Password must be at least 6 characters long';

// Counts without the spaces around it, because the sign-in form removes them.
export const isLongEnough = (password: string) => password.trim().length >= 6;

export async function hashPassword(password: string, caller: Caller = SERVER) {
  const salt = randomBytes(16);
  const hash = await derive(password, salt, 32, caller);
  return `${salt.toString('base64')}:${hash.toString('base64')}`;
}

export async function isPassword(password: string, stored: string | null, caller: Caller) {
  if (!stored) return false;
  const [salt, hash] = stored.split(':').map(part => Buffer.from(part, 'base64'));
  return timingSafeEqual(await derive(password, salt, hash.length, caller), hash);
}
