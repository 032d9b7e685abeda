import '../accounts/tables.ts';
import { userById } from '../accounts/accounts.ts';
import { apart } from '../core/apart.ts';
import type { User } from '../core/context.ts';
import { addRow, one, run } from '../core/database.ts';
import { defineTables } from '../core/databaseUpdates.ts';
import { refuse } from '../core/errors.ts';
import { forgetProgress, type ProgressChannel, tellProgress } from '../core/progress.ts';
import { removePicture, storedPicture, uploadedPath } from '../core/uploads.ts';

// Photos are read one after the other, because each one needs a whole processor and hundreds of
// megabytes. They are stored until they are read, so that they survive a restart.
defineTables(`CREATE TABLE photosToRead (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
  channel TEXT NOT NULL,
  paths TEXT NOT NULL,
  -- What the photos are for, such as the recipe that waits for its text.
  subjectId INTEGER
)`);

type Waiting = {
  id: number;
  userId: number;
  channel: ProgressChannel;
  paths: string;
  subjectId: number | null;
};

const MOST_PHOTOS = 10;

const inPapers = apart<typeof import('./papers.ts')>(new URL('./papers.ts', import.meta.url), {
  seconds: 120,
  megabytes: 512,
});

let last: Promise<unknown> = Promise.resolve();

/** Each call waits until the one before has ended. */
export const reading: typeof inPapers = (name, ...given) => {
  const result = last.then(() => inPapers(name, ...given));
  last = result.catch(() => {});
  return result;
};

type Reader = (user: User, photos: Uint8Array[], subjectId: number | null) => Promise<void>;

const readers = new Map<ProgressChannel, Reader>();

let isReading = false;

async function readNext() {
  const next = one<Waiting>('SELECT * FROM photosToRead ORDER BY id LIMIT 1');
  if (!next || isReading) return;
  isReading = true;
  const paths: string[] = JSON.parse(next.paths);
  try {
    const user = await userById(next.userId);
    const photos = await Promise.all(paths.map(storedPicture));
    if (user) await readers.get(next.channel)?.(user, photos, next.subjectId);
  } catch (error) {
    console.error(error);
    const text = 'This photo can’t be read. Please, try again.';
    tellProgress(next.channel, next.userId, { error: text });
  }
  run('DELETE FROM photosToRead WHERE id = ?', next.id);
  await Promise.all(paths.map(removePicture));
  isReading = false;
  await readNext();
}

/**
 * Sets the function that reads the photos of a channel, and reads those that were left when the
 * server stopped.
 */
export function readPhotosWith(channel: ProgressChannel, reader: Reader) {
  readers.set(channel, reader);
  if (one('SELECT 1 FROM photosToRead WHERE channel = ?', channel)) setImmediate(readNext);
}

/** Returns at once. The channel sends the result when the photos have been read. */
export function readLater(
  user: User,
  channel: ProgressChannel,
  addresses: readonly (string | null)[],
  subjectId?: number,
) {
  const paths = addresses.flatMap(address => uploadedPath(address ?? '') ?? []);
  if (paths.length === 0 || paths.length < addresses.length) refuse('A photo has not arrived');
  if (paths.length > MOST_PHOTOS) refuse(`One can be read from up to ${MOST_PHOTOS} photos`);
  forgetProgress(channel, user.id);
  addRow('photosToRead', { userId: user.id, channel, paths: JSON.stringify(paths), subjectId });
  setImmediate(readNext);
}
