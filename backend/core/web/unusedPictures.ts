import { column } from '../database/database.ts';
import { removePicture } from './uploads.ts';

const IN_USE = `
  SELECT profilePictureUrl FROM users WHERE profilePictureUrl NOT NULL
  UNION ALL SELECT profilePictureThumbUrl FROM users WHERE profilePictureThumbUrl NOT NULL
  UNION ALL SELECT imageFile FROM recipes WHERE imageFile NOT NULL
  UNION ALL SELECT imageFile FROM recipeImages
  UNION ALL SELECT largeImageFile FROM products WHERE largeImageFile NOT NULL
  UNION ALL SELECT imageFile FROM productImages
  UNION ALL SELECT value FROM photosToRead, json_each(paths)`;

function remove(condition: string, value: number) {
  const unused = column<string>(
    `SELECT '/files/' || name AS path FROM uploads WHERE ${condition} AND path NOT IN (${IN_USE})`,
    value,
  );
  for (const path of unused) removePicture(path).catch(console.error);
}

/** Call this when the user's account has been deleted. */
export const removePicturesLeftBy = (userId: number) => remove('userId = ?', userId);

const DAY_MS = 24 * 60 * 60 * 1000;
/** A form that will use a picture may stay open for days after the upload. */
const DAYS_KEPT = 7;

/** Deletes pictures that were replaced or never used, and those of deleted recipes and products. */
export const removeUnusedPictures = () =>
  remove('ticketExpiresAt < ?', Date.now() - DAYS_KEPT * DAY_MS);
