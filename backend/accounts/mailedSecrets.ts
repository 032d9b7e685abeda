import { createHash, randomBytes } from 'node:crypto';

/**
 * Returns what a mailed link contains. Nobody can guess it, so a fast hash suffices to store it.
 */
export const newSecret = () => randomBytes(32).toString('base64url');

export const hashOfSecret = (secret: string) =>
  createHash('sha256').update(secret).digest('base64url');
