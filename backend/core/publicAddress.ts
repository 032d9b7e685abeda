import { lookup } from 'node:dns';
import { request as plainRequest } from 'node:http';
import { request as secureRequest } from 'node:https';
import { BlockList, isIP, type LookupFunction } from 'node:net';
import { refuse } from './errors.ts';

// Reads addresses that users enter. This server may be in a network whose other machines trust it,
// so only public hosts are asked, whatever a name resolves to and wherever a redirect leads.

const closed = new BlockList();
for (const [network, bits] of [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.0.0.0', 24],
  ['192.0.2.0', 24],
  ['192.88.99.0', 24],
  ['192.168.0.0', 16],
  ['198.18.0.0', 15],
  ['198.51.100.0', 24],
  ['203.0.113.0', 24],
  ['224.0.0.0', 3],
] as const) {
  closed.addSubnet(network, bits, 'ipv4');
}
// Of the IPv6 addresses only this range is in public use. Parts of it lead to IPv4 addresses.
const open = new BlockList();
open.addSubnet('2000::', 3, 'ipv6');
for (const [network, bits] of [
  ['2001::', 23],
  ['2001:db8::', 32],
  ['2002::', 16],
  ['3fff::', 20],
] as const) {
  closed.addSubnet(network, bits, 'ipv6');
}

export function isPublic(ip: string) {
  if (isIP(ip) === 4) return !closed.check(ip, 'ipv4');
  return isIP(ip) === 6 && open.check(ip, 'ipv6') && !closed.check(ip, 'ipv6');
}

class NotPublic extends Error {}

/**
 * Connects to the address that was checked, because looking up the name again could return another
 * one.
 */
const lookUpPublic: LookupFunction = (name, options, answer) =>
  lookup(name, { ...options, all: true }, (error, found) => {
    if (error) return answer(error, []);
    const addresses = found.filter(({ address }) => isPublic(address));
    if (addresses.length === 0) return answer(new NotPublic(name), []);
    return options.all
      ? answer(null, addresses)
      : answer(null, addresses[0].address, addresses[0].family);
  });

const MOST_REDIRECTS = 5;
const MOST_MILLISECONDS = 10_000;

/** Returns the address as a browser would understand it: "example.com/pie" is a web address. */
export function webAddress(text: string) {
  const typed = text.trim();
  const address = URL.parse(/^[a-z][a-z\d+.-]*:\/\//i.test(typed) ? typed : `https://${typed}`);
  if (!address || !['http:', 'https:'].includes(address.protocol)) return null;
  return /[.:]|^localhost$/.test(address.hostname) ? address : null;
}

type Fetched = { address: URL; contentType: string; body: Buffer };

function ask(address: URL, mostBytes: number, signal: AbortSignal) {
  // If the host is an IP address, no name is looked up, so it is checked here.
  const host = address.hostname.replace(/^\[|\]$/g, '');
  if (isIP(host) && !isPublic(host)) throw new NotPublic(host);
  const request = address.protocol === 'https:' ? secureRequest : plainRequest;
  return new Promise<Fetched | URL>((resolve, reject) => {
    const options = {
      lookup: lookUpPublic,
      signal,
      headers: {
        'accept-encoding': 'identity',
        'user-agent': 'Mozilla/5.0 (compatible; Larderix)',
      },
    };
    request(address, options, async response => {
      const { statusCode = 0, headers } = response;
      const next = headers.location && URL.parse(headers.location, address);
      if (statusCode >= 300 && statusCode < 400 && next) {
        response.destroy();
        return resolve(next);
      }
      if (statusCode !== 200) {
        response.destroy();
        return reject(new Error(`It answers ${statusCode}`));
      }
      try {
        const parts: Buffer[] = [];
        let size = 0;
        for await (const part of response) {
          size += part.length;
          // An error ends the loop, which closes the connection.
          if (size > mostBytes) throw new Error('It is too large');
          parts.push(part);
        }
        const contentType = headers['content-type'] ?? '';
        resolve({ address, contentType, body: Buffer.concat(parts) });
      } catch (error) {
        reject(error);
      }
    })
      .on('error', reject)
      .end();
  });
}

/** Returns the contents of a public web address. */
export async function fetchPublic(start: URL, mostBytes: number): Promise<Fetched> {
  const signal = AbortSignal.timeout(MOST_MILLISECONDS);
  let address = start;
  try {
    for (let hops = 0; hops <= MOST_REDIRECTS; hops++) {
      if (!['http:', 'https:'].includes(address.protocol)) break;
      const answer = await ask(address, mostBytes, signal);
      if (!(answer instanceof URL)) return answer;
      address = answer;
    }
  } catch {
    // The user isn't told the reason, because it could describe the network around this server.
  }
  return refuse('This page can’t be read');
}
