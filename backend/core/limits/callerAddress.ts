import type { IncomingMessage } from 'node:http';
import { isIPv6 } from 'node:net';
import { memoize } from '../memoize.ts';
import { settings } from '../settings.ts';

type Request = Pick<IncomingMessage, 'headers'> & { socket: { remoteAddress?: string } };

const plain = (address: string) => address.trim().replace(/^::ffff:/, '');

export const isTrustedProxy = (address: string) => settings.trustedProxies.includes(address);

/**
 * Returns the address of whoever sent the request. Each proxy adds the address that called it
 * to the end of the header, so the last one that isn't a trusted proxy counts: callers can
 * write anything before it.
 */
export function callerAddress({ socket, headers }: Request) {
  const forwarded = [headers['x-forwarded-for'] ?? []].flat().join().split(',').filter(Boolean);
  const callers = [...forwarded, socket.remoteAddress ?? ''].map(plain);
  return callers.findLast(address => !isTrustedProxy(address)) ?? callers[0];
}

/**
 * Whether somebody calls from the machine on which this server runs. That is who develops or
 * measures it, or everybody behind a proxy that isn't in the settings.
 */
export const isOwnMachine = (address: string) => /^(127\.|::1$)/.test(address);

/**
 * Returns the networks to which an IPv6 address belongs, by their first 64, 56 and 48 bits:
 * "2001:db8::7" belongs to "2001:db8:0:0", "2001:db8:0:00" and "2001:db8:0".
 */
function networksOfShort(address: string) {
  const [before, after] = address.split('::').map(part => part.split(':').filter(Boolean));
  const groups = after
    ? [...before, ...Array(Math.max(0, 8 - before.length - after.length)).fill('0'), ...after]
    : before;
  const [place, number] = [groups.slice(0, 3).join(':'), groups[3]];
  return [`${place}:${number}`, `${place}:${number.padStart(4, '0').slice(0, 2)}`, place];
}

/**
 * Returns the networks from which somebody calls, the smallest first, by which limits are counted:
 * an IPv6 connection has as many addresses as it likes, which share their first half. Many
 * customers even get 256 or 65,536 such networks.
 */
export const networksOf = memoize((address: string): string[] => {
  if (!isIPv6(address)) return [address];
  // Also writes each address in its only short form, and an IPv4 address in it as two groups.
  const short = new URL(`http://[${address.replace(/%.*/, '')}]`).hostname.slice(1, -1);
  const [, high, low] = short.match(/^::ffff:([\da-f]+):([\da-f]+)$/) ?? [];
  if (!low) return networksOfShort(short);
  const numbers = [high, low].map(group => Number.parseInt(group, 16));
  return [numbers.flatMap(group => [group >> 8, group & 255]).join('.')];
});

/** Returns the network of a single connection. */
export const networkOf = (address: string) => networksOf(address)[0];

/** Returns the largest network, in which callers take turns. */
export const regionOf = (address: string) => networksOf(address).slice(-1)[0];
