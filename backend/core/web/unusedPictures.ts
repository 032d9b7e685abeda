import { column } from '../database/database.ts';
import { picturesInUse } from '../database/pictureColumns.ts';
import { type Sql, sql } from '../database/sql.ts';
import { DAY_MS } from '../dates/durations.ts';
import { removePicture } from './storedPictures.ts';

function remove(condition: Sql) {
  const unused = column<string>`
    SELECT '/files/' || name AS path FROM uploads
    WHERE ${condition} AND path NOT IN (${picturesInUse()})`;
  for (const path of unused) removePicture(path).catch(console.error);
}

/** Call this when the user's account has been deleted. */
export const removePicturesLeftBy = (userId: number) => remove(sql`userId = ${userId}`);

/** A form that will use a picture may stay open for days after the upload. */
const DAYS_KEPT = 7;

/** Deletes pictures that were replaced or never used, and those of deleted recipes and products. */
export const removeUnusedPictures = () =>
  remove(sql`ticketExpiresAt < ${Date.now() - DAYS_KEPT * DAY_MS}`);
