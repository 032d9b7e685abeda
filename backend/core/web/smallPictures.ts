import type { Context } from '../graphql/context.ts';
import { fairQueue } from '../processes/fairQueue.ts';
import { runInProcess } from '../processes/runInProcess.ts';
import { senderOf } from './pictureQuota.ts';
import { keepPictureFor, pictureFile } from './storedPictures.ts';

/** Half a megabyte can contain a picture that needs a gigabyte of memory. */
const inProcess = runInProcess<typeof import('./shrinkPicture.ts')>(
  new URL('./shrinkPicture.ts', import.meta.url),
  { seconds: 10, megabytes: 500 },
)();

const inTurn = fairQueue(1);

/**
 * Stores a small square version of a user's picture, and returns its path. Returns null if the
 * picture can't be read, as some formats of phones.
 */
export async function smallVersionOf(path: string, context: Context) {
  try {
    const small = await inTurn(senderOf(context), () =>
      inProcess('shrinkPicture', pictureFile(path)),
    );
    return await keepPictureFor(context, Buffer.from(small), true);
  } catch (error) {
    console.error(`A picture could not be made smaller: ${(error as Error).message}`);
    return null;
  }
}
