import type { Context } from '../graphql/context.ts';
import { fairQueue } from '../processes/fairQueue.ts';
import { inPictureProcess } from './compactPictures.ts';
import { senderOf } from './pictureQuota.ts';
import { keepPictureFor, pictureFile } from './storedPictures.ts';

const inTurn = fairQueue(1);

/**
 * Stores a small square version of a user's picture, and returns its path. Returns null if the
 * picture can't be read, as some formats of phones.
 */
export async function smallVersionOf(path: string, context: Context) {
  try {
    const small = await inTurn(senderOf(context), () =>
      inPictureProcess('shrinkPicture', pictureFile(path)),
    );
    return await keepPictureFor(context, Buffer.from(small), true);
  } catch (error) {
    console.error(`A picture could not be made smaller: ${(error as Error).message}`);
    return null;
  }
}
