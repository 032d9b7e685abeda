import { column, one, run } from '../database/database.ts';
import { picturesShown } from '../database/pictureColumns.ts';
import { sql } from '../database/sql.ts';
import { MINUTE_MS } from '../dates/durations.ts';
import { fairQueue } from '../processes/fairQueue.ts';
import { NotStarted, runInProcess } from '../processes/runInProcess.ts';
import { onPictureUsed, pictureFile, removePicture, replacePicture } from './storedPictures.ts';

// Photos are sent as large as it takes to read them. Those that are kept are encoded anew, because
// thousands of people send some, and a single pixel can be padded to ten megabytes. What only
// begins like a picture isn't kept: the server would give anybody's files to everybody.

const inProcess = runInProcess<typeof import('./shrinkPicture.ts')>(
  new URL('./shrinkPicture.ts', import.meta.url),
  { seconds: 20, megabytes: 500 },
)();

const inTurn = fairQueue(1);

const toDo = () =>
  sql`contentType NOT NULL AND NOT isCompact AND '/files/' || name IN (${picturesShown()})`;

type Sender = { userId: number | null; region: string | null };

/** Does nothing for a photo that only waits to be read. */
async function compact(name: string) {
  if (!one`SELECT 1 FROM uploads WHERE name = ${name} AND ${toDo()}`) return;
  try {
    const contents = await inProcess('compactPicture', pictureFile(name));
    if (!contents) return await removePicture(name);
    return await replacePicture(name, Buffer.from(contents));
  } catch (error) {
    if (error instanceof NotStarted) return;
    console.error(`A picture could not be encoded anew: ${(error as Error).message}`);
  }
  run('UPDATE uploads SET isCompact = 1 WHERE name = ?', name);
}

const compactInTurn = (name: string) => {
  const sender = one<Sender>('SELECT userId, region FROM uploads WHERE name = ?', name);
  const owner = { region: sender?.region ?? '', userId: sender?.userId ?? 0 };
  return inTurn(owner, () => compact(name)).catch(console.error);
};

// The change that uses it may still be under way.
onPictureUsed(name => setTimeout(() => compactInTurn(name), MINUTE_MS).unref());

/** Encodes those that were left, such as the pictures that an earlier version has stored. */
export async function compactPictures() {
  for (const name of column<string>`SELECT name FROM uploads WHERE ${toDo()}`) {
    await compactInTurn(name);
  }
}
