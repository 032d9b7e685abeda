import '../accounts/tables.ts';
import { userById } from '../accounts/accounts.ts';
import { addRow, all, onceStored, run, scalar } from '../core/database/database.ts';
import { defineTables, dropColumn } from '../core/database/databaseUpdates.ts';
import type { User } from '../core/graphql/context.ts';
import { refuse } from '../core/graphql/errors.ts';
import { forgetProgress, publishProgress } from '../core/processes/progress.ts';
import { runInProcess } from '../core/processes/runInProcess.ts';
import type { Sender } from '../core/web/pictureQuota.ts';
import { pictureFile, removePicture, senderOfPicture, uploadedPath } from '../core/web/uploads.ts';
import type { ProgressChannel } from '../schema/messages.ts';

dropColumn('photosToRead', 'subjectId');

// Photos are stored until they are read, so that they survive a restart.
defineTables(`CREATE TABLE photosToRead (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  userId INTEGER NOT NULL REFERENCES users(id) ON DELETE CASCADE,
  channel TEXT NOT NULL,
  paths TEXT NOT NULL
)`);

type Waiting = { id: number; userId: number; channel: ProgressChannel; paths: string };

/** The longest receipts have about this many sections. */
const MOST_PHOTOS = 10;
const MOST_WAITING = 30;

/**
 * A photo takes about 3 seconds of a processor, and 400 MB, so that the others wait. One that takes far
 * longer may have been made to hold them up.
 */
export const photoReader = runInProcess<typeof import('./photoReaders.ts')>(
  new URL('./photoReaders.ts', import.meta.url),
  { seconds: 30, megabytes: 700, processes: 1 },
);

type Read = ReturnType<typeof photoReader>;
type Reader = (files: string[], sender: Sender) => Promise<void>;

const UNREADABLE = 'This photo can’t be read. Please, try again.';
const ILLEGIBLE = 'The text is too blurred or dark to be read. Please take another photo.';

const readers = new Map<ProgressChannel, Reader>();

async function readPhotos({ id, userId, channel, paths: list }: Waiting) {
  const paths: string[] = JSON.parse(list);
  try {
    await readers.get(channel)?.(paths.map(pictureFile), senderOfPicture(paths[0], userId));
  } catch (error) {
    console.error(error);
    publishProgress(channel, userId, { error: UNREADABLE });
  }
  try {
    run('DELETE FROM photosToRead WHERE id = ?', id);
    await Promise.all(paths.map(removePicture));
  } catch (error) {
    // The disk can't be written to. The photos are read again after the next start.
    console.error(error);
  }
}

/** Sets how the photos of a channel are read, and what is done with the result. */
export function readPhotosWith<Found>(
  channel: ProgressChannel,
  find: (files: string[], read: Read) => Promise<Found | undefined>,
  store: (user: User, found: Found) => void,
) {
  readers.set(channel, async (files, sender) => {
    const { userId } = sender;
    const reportStep = (step: string) => publishProgress(channel, userId, { step });
    const found = await find(files, photoReader(sender, reportStep));
    if (!found) return publishProgress(channel, userId, { error: ILLEGIBLE });
    // Reading takes so long that the user may have moved to another household.
    const user = userById(userId);
    if (user) store(user, found);
  });
}

/** Reads the photos that were left when the server stopped. Only the server itself may call this. */
export const readLeftPhotos = () =>
  all<Waiting>('SELECT * FROM photosToRead ORDER BY id').forEach(readPhotos);

const photosOf = ({ id }: User) =>
  scalar<number>(
    'SELECT count(*) count FROM photosToRead, json_each(paths) WHERE userId = ?',
    id,
  ) ?? 0;

export const arePhotosUnread = ({ id }: User, channel: ProgressChannel) =>
  !!scalar('SELECT id FROM photosToRead WHERE userId = ? AND channel = ?', id, channel);

/** Returns at once. The channel sends the result when the photos have been read. */
export function readLater(
  user: User,
  channel: ProgressChannel,
  addresses: readonly (string | null)[],
) {
  const paths = addresses.flatMap(address => uploadedPath(user, address) ?? []);
  if (paths.length === 0 || paths.length < addresses.length)
    refuse('A photo could not be uploaded. Please try again.');
  if (paths.length > MOST_PHOTOS) refuse(`You can send up to ${MOST_PHOTOS} photos at once`);
  if (photosOf(user) + paths.length > MOST_WAITING) {
    refuse('Please wait until your other photos have been read');
  }
  onceStored(() => forgetProgress(channel, user.id));
  const waiting = { userId: user.id, channel, paths: JSON.stringify(paths) };
  const id = addRow('photosToRead', waiting);
  onceStored(() => setImmediate(readPhotos, { id, ...waiting }));
}
