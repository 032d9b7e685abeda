import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { memoize } from '../memoize.ts';

const FOLDER = new URL('../../static/', import.meta.url);

/** The part of an address that tells the picture's contents. The server ignores it. */
export const CONTENT_MARK = /^\/~[\w-]+(?=\/)/;

/**
 * Returns the path of a picture that comes with the application, such as "~3kf8Zw1q/foods/milk.webp".
 * Browsers and phones keep pictures by their address, so a drawing that was changed needs a new one.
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
