import '../accounts/tables.ts';
import { userById } from '../accounts/accounts.ts';
import type { User } from '../core/context.ts';
import { addRow, one, run } from '../core/database.ts';
import { defineTables, dropColumn } from '../core/databaseUpdates.ts';
import { refuse } from '../core/errors.ts';
import { forgetProgress, type ProgressChannel, tellProgress } from '../core/progress.ts';
import { runInProcess } from '../core/runInProcess.ts';
import { removePicture, storedPicture, uploadedPath } from '../core/uploads.ts';

dropColumn('photosToRead', 'subjectId');

// Photos are read one after the other, because each one needs a whole processor and hundreds of
// megabytes. They are stored until they are read, so that they survive a restart.
defineTables(`CREATE TABLE photosToRead (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
  channel TEXT NOT NULL,
  paths TEXT NOT NULL
)`);

type Waiting = { id: number; userId: number; channel: ProgressChannel; paths: string };

const MOST_PHOTOS = 10;

const readApart = runInProcess<typeof import('./photoReaders.ts')>(
  new URL('./photoReaders.ts', import.meta.url),
  {
    seconds: 120,
    megabytes: 512,
  },
);

let last: Promise<unknown> = Promise.resolve();

/** Each call waits until the one before has ended. */
export const reading: typeof readApart = (name, ...given) => {
  const result = last.then(() => readApart(name, ...given));
  last = result.catch(() => {});
  return result;
};

type Photos = Uint8Array[];
type Reader = (photos: Photos, userId: number) => Promise<void>;

const readers = new Map<ProgressChannel, Reader>();

let isReading = false;

async function readNext() {
  const next = one<Waiting>('SELECT * FROM photosToRead ORDER BY id LIMIT 1');
  if (!next || isReading) return;
  isReading = true;
  const paths: string[] = JSON.parse(next.paths);
  try {
    const photos = await Promise.all(paths.map(storedPicture));
    await readers.get(next.channel)?.(photos, next.userId);
  } catch (error) {
    console.error(error);
    const text = 'This photo can’t be read. Please, try again.';
    tellProgress(next.channel, next.userId, { error: text });
  }
  try {
    run('DELETE FROM photosToRead WHERE id = ?', next.id);
    await Promise.all(paths.map(removePicture));
  } catch (error) {
    // The disk can't be written to. The next photos, or the next start, try this one again.
    return console.error(error);
  } finally {
    isReading = false;
  }
  await readNext();
}

/**
 * Sets how the photos of a channel are read, and what is done with the result. Photos that were left
 * when the server stopped are read now.
 */
export function readPhotosWith<Found>(
  channel: ProgressChannel,
  read: (photos: Photos) => Promise<Found>,
  store: (user: User, found: Found) => void,
) {
  readers.set(channel, async (photos, userId) => {
    const found = await read(photos);
    // Reading takes so long that the user may have moved to another household.
    const user = userById(userId);
    if (user) store(user, found);
  });
  if (one('SELECT 1 FROM photosToRead WHERE channel = ?', channel)) setImmediate(readNext);
}

/** Returns at once. The channel sends the result when the photos have been read. */
export function readLater(
  user: User,
  channel: ProgressChannel,
  addresses: readonly (string | null)[],
) {
  const paths = addresses.flatMap(address => uploadedPath(user, address) ?? []);
  if (paths.length === 0 || paths.length < addresses.length) refuse('A photo has not arrived');
  if (paths.length > MOST_PHOTOS) refuse(`One can be read from up to ${MOST_PHOTOS} photos`);
  forgetProgress(channel, user.id);
  addRow('photosToRead', { userId: user.id, channel, paths: JSON.stringify(paths) });
  setImmediate(readNext);
}
