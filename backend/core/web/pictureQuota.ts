import { one } from '../database/database.ts';
import { signatureOf } from '../database/secret.ts';
import type { Context } from '../graphql/context.ts';
import { MEGABYTE } from '../limits/storage.ts';
import { networkOf } from './callerAddress.ts';

/** The pictures that something shows, or that wait to be read. */
export const PICTURES_IN_USE = `
  SELECT profilePictureUrl FROM users WHERE profilePictureUrl NOT NULL
  UNION ALL SELECT profilePictureThumbUrl FROM users WHERE profilePictureThumbUrl NOT NULL
  UNION ALL SELECT imageFile FROM recipes WHERE imageFile NOT NULL
  UNION ALL SELECT imageFile FROM recipeImages
  UNION ALL SELECT largeImageFile FROM products WHERE largeImageFile NOT NULL
  UNION ALL SELECT imageFile FROM productImages
  UNION ALL SELECT value FROM photosToRead, json_each(paths)`;

/**
 * What may be stored without being used yet. Somebody photographs thirty receipts in one evening, and so
 * does the rest of the family behind the same address.
 */
const QUOTAS = [
  { owner: 'userId', mostPictures: 60, mostBytes: 180 * MEGABYTE },
  { owner: 'network', mostPictures: 200, mostBytes: 600 * MEGABYTE },
] as const;

/** Who sends a picture. The network is only stored in a form from which nobody can learn the address. */
export type Sender = { userId: number; network: string };

export const senderOf = (context: Context): Sender => ({
  userId: context.requireUser().id,
  network: signatureOf('network', networkOf(context.callerAddress)),
});

type Amount = { pictures: number; bytes: number };

/** Returns whether there is room for more. Pictures that are still expected count, too. */
export const hasRoom = (sender: Sender, { pictures = 0, bytes = 0 }: Partial<Amount>) =>
  QUOTAS.every(({ owner, mostPictures, mostBytes }) => {
    const isEnoughFor = (condition: string) => {
      const stored = one<Amount>(
        `SELECT count(*) AS pictures, coalesce(sum(bytes), 0) AS bytes FROM uploads
         WHERE ${owner} = ? AND (contentType NOT NULL OR ticketExpiresAt > ?) ${condition}`,
        sender[owner],
        Date.now(),
      ) as Amount;
      return stored.pictures + pictures <= mostPictures && stored.bytes + bytes <= mostBytes;
    };
    // Nearly everybody has less, even together with the pictures that are in use.
    return isEnoughFor('') || isEnoughFor(`AND '/files/' || name NOT IN (${PICTURES_IN_USE})`);
  });
