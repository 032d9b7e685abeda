import type { IncomingMessage } from 'node:http';
import { settings } from '../settings.ts';

type Request = Pick<IncomingMessage, 'headers'> & { socket: { remoteAddress?: string } };

const plain = (address: string) => address.trim().replace(/^::ffff:/, '');

/**
 * Returns the address of whoever sent the request. Each proxy adds the address that called it to the
 * end of the header, so the last one that isn't a trusted proxy counts: callers can write anything
 * before it.
 */
export function callerAddress({ socket, headers }: Request) {
  const forwarded = [headers['x-forwarded-for'] ?? []].flat().join().split(',').filter(Boolean);
  const callers = [...forwarded, socket.remoteAddress ?? ''].map(plain);
  const isTrusted = (address: string) => settings.trustedProxies.includes(address);
  return callers.findLast(address => !isTrusted(address)) ?? callers[0];
}
