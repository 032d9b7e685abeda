import type { ServerResponse } from 'node:http';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import type { Plugin } from 'graphql-yoga';
import type { Caller } from '../limits/callers.ts';
import { networkConcurrencyLimit } from '../limits/networkConcurrencyLimit.ts';

const compress = promisify(gzip);

/** Smaller answers fit into one network packet without compression. */
const LEAST_BYTES = 1400;

/**
 * The size of all answers that one network may leave unread. They are kept in memory, and somebody
 * can ask for many and read none. That of a large pantry has 300 kB.
 */
const unread = networkConcurrencyLimit(30_000_000);

/**
 * The system takes over so much at once. Most screens need less, and get it whatever
 * neighbours leave unread.
 */
const TAKEN_AT_ONCE = 30_000;

type Receiver = { res: ServerResponse; caller: Caller };

/** Returns whether an answer may wait in memory until it is read. */
export function mayKeep(bytes: number, { res, caller }: Receiver) {
  if (res.closed) return false;
  if (bytes <= TAKEN_AT_ONCE) return true;
  const end = unread.start(caller, bytes);
  if (end) res.once('close', end);
  return end !== undefined;
}

/** Compresses answers, which makes that of a pantry ten times smaller. */
export const compressedAnswers: Plugin<object, Receiver> = {
  async onResponse({ request, response, setResponse, fetchAPI, serverContext }) {
    if (!response.body) return;
    const isCompressed = request.headers.get('accept-encoding')?.includes('gzip');
    let body = Buffer.from(await response.arrayBuffer());
    const headers = new fetchAPI.Headers(response.headers);
    headers.set('vary', 'accept-encoding');
    if (isCompressed && body.length >= LEAST_BYTES) {
      body = await compress(body);
      headers.set('content-encoding', 'gzip');
    }
    // Answers in parts would have both, which proxies refuse.
    headers.delete('transfer-encoding');
    headers.set('content-length', String(body.length));
    const answer = mayKeep(body.length, serverContext)
      ? new fetchAPI.Response(body, { status: response.status, headers })
      : new fetchAPI.Response(null, { status: 429 });
    setResponse(answer);
  },
};
