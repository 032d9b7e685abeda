import type { IncomingMessage } from 'node:http';
import { callerAddress, isTrustedProxy } from '../limits/callerAddress.ts';
import { settings } from '../settings.ts';
import { isPublic } from './publicHosts.ts';

const NOT_TRUSTED =
  'A proxy forwards requests, but TRUSTED_PROXIES doesn’t name it. So everybody counts as one caller, and only a few people can sign up or in at a time. Its address is';
const NOT_NAMED =
  'The proxy doesn’t say who sends a request. So everybody counts as one caller. It must send the header “X-Forwarded-For”. RUNNING.md has an example.';
const NO_CHANNEL =
  'A device couldn’t open its live channel. The proxy must pass on the headers “Upgrade” and “Connection”. RUNNING.md has an example.';

const printed = new Set<string>();

function warnOnce(warning: string, detail = '') {
  if (printed.has(warning)) return;
  printed.add(warning);
  console.warn(`\n  ${warning} ${detail}\n`);
}

/**
 * Says once what is wrong with the proxy in front of this server, as far as its requests show it.
 */
export function warnOfProxy({ headers, socket, url = '' }: IncomingMessage) {
  // Without its headers, the request comes from the proxy itself.
  const proxy = callerAddress({ socket, headers: {} });
  const isForwarded = headers['x-forwarded-for'] !== undefined || headers.forwarded !== undefined;
  // Anybody can send these headers, but proxies are nearby.
  if (isForwarded && !isTrustedProxy(proxy) && !isPublic(proxy)) {
    warnOnce(NOT_TRUSTED, proxy);
  }
  // This server itself doesn't speak HTTPS, so a page with such an address has reached it through a
  // proxy.
  const { publicUrl = '' } = settings;
  if (!isForwarded && publicUrl.startsWith('https:') && headers.origin === publicUrl) {
    warnOnce(NOT_NAMED);
  }
  // Devices ask for an upgrade there, and such requests don't come here.
  if (url.startsWith('/ws/')) warnOnce(NO_CHANNEL);
}
