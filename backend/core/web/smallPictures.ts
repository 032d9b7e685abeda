import type { Context } from '../graphql/context.ts';
import { runInProcess } from '../processes/runInProcess.ts';
import { senderOf } from './pictureQuota.ts';
import { keepPictureFor, pictureFile } from './uploads.ts';

/** Half a megabyte can contain a picture that needs a gigabyte of memory. */
const inProcess = runInProcess<typeof import('./shrinkPicture.ts')>(
  new URL('./shrinkPicture.ts', import.meta.url),
  { seconds: 20, megabytes: 500, processes: 1 },
);

/**
 * Stores a small square version of a user's picture, and returns its path. Returns null if the
 * picture can't be read, as some formats of phones.
 */
export async function smallVersionOf(path: string, context: Context) {
  try {
    const small = Buffer.from(
      await inProcess(senderOf(context))('shrinkPicture', pictureFile(path)),
    );
    return await keepPictureFor(context, small);
  } catch (error) {
    console.error(`A picture could not be made smaller: ${(error as Error).message}`);
    return null;
  }
}
