import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { memoize } from '../memoize.ts';

const FOLDER = new URL('../../static/', import.meta.url);

/** The part of an address that tells the picture's contents. The server ignores it. */
export const CONTENT_MARK = /^\/~[\w-]+(?=\/)/;

/**
 * Returns the path of a picture that comes with the application, such as
 * "~3kf8Zw1q/foods/milk.webp". Browsers and phones keep pictures by their address, so a drawing
 * that was changed needs a new one.
 */
export const markedPath = memoize((path: string) => {
  if (!/^(articles|foods|recipes)\//.test(path)) return path;
  try {
    const contents = readFileSync(new URL(path, FOLDER));
    return `~${createHash('sha256').update(contents).digest('base64url').slice(0, 8)}/${path}`;
  } catch {
    // A newer version may have removed the drawing.
    return path;
  }
});

/** The names of our own pictures need no other characters, so no other address leads to one. */
const ADDRESS_OF_PICTURE = /^\/static\/(?:~[\w-]+\/)?((?:[\w-]+\/)*[\w-]+\.(?:jpg|png|webp))$/;

/**
 * Returns the path of the picture that comes with the application at this address. Pages of
 * strangers can name any address of this server, such as "/static//files/…" or "/static/https://…".
 */
export function staticPictureAt({ pathname }: URL) {
  const [, path] = pathname.match(ADDRESS_OF_PICTURE) ?? [];
  return path && existsSync(new URL(path, FOLDER)) ? path : null;
}
