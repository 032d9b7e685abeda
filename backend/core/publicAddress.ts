import { lookup } from 'node:dns';
import { request as plainRequest } from 'node:http';
import { request as secureRequest } from 'node:https';
import { BlockList, isIP, type LookupFunction } from 'node:net';
import { refuse } from './errors.ts';

// For addresses that people give this server to read. It may stand inside a network that trusts it, so
// nothing but public hosts is asked, whatever a name resolves to and wherever a redirect leads.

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
// Of the newer addresses only these are given out; parts of them lead to older ones again.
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

/** Connects to the address that was checked: a second lookup of the name could return another one. */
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

/** The address as a browser would take it: "example.com/pie" is on the web. */
export function webAddress(text: string) {
  const typed = text.trim();
  const address = URL.parse(/^[a-z][a-z\d+.-]*:\/\//i.test(typed) ? typed : `https://${typed}`);
  if (!address || !['http:', 'https:'].includes(address.protocol)) return null;
  return /[.:]|^localhost$/.test(address.hostname) ? address : null;
}

type Fetched = { address: URL; contentType: string; body: Buffer };

function ask(address: URL, mostBytes: number, signal: AbortSignal) {
  // No name is looked up for an address that is a number already.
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
          // Leaving the loop closes the connection.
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

/** Reads what a public web address holds. */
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
    // Whoever asks isn't told why: the reasons would describe the network around this server.
  }
  return refuse('This page can’t be read');
}
