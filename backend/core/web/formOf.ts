import type { IncomingMessage } from 'node:http';

/** Enough for any password. */
const MOST_BYTES = 10_000;

/**
 * Returns the fields of a form that a page of this server has sent. Of a larger one, it
 * reads only the beginning.
 */
export async function formOf(request: IncomingMessage) {
  let text = '';
  for await (const part of request) {
    text += part;
    if (text.length > MOST_BYTES) break;
  }
  return new URLSearchParams(text);
}
