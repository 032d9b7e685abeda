import sharp from 'sharp';
import type { Context } from '../graphql/context.ts';
import { mayStorePicture } from '../limits/storage.ts';
import { fairQueue } from '../processes/fairQueue.ts';
import { senderOf } from './pictureQuota.ts';
import { keepPicture, pictureFile } from './uploads.ts';

/** Enough for a face beside a text, also on phones with three pixels to a point. */
const SIZE = 300;
/** A small file can contain a huge picture. */
const MOST_POINTS = 60_000_000;

/** A huge picture takes a second and much memory. */
const inTurn = fairQueue(1);

/**
 * Stores a small square version of a user's picture, and returns its path. Returns null if the
 * picture can't be read, as some formats of phones.
 */
export async function smallVersionOf(path: string, context: Context) {
  const sender = senderOf(context);
  try {
    const small = await inTurn(sender, () =>
      sharp(pictureFile(path), { limitInputPixels: MOST_POINTS })
        .autoOrient()
        .resize({ width: SIZE, height: SIZE, withoutEnlargement: true })
        .webp()
        .toBuffer(),
    );
    return mayStorePicture(context, small.length) ? await keepPicture(small, sender.userId) : null;
  } catch (error) {
    console.error(`A picture could not be made smaller: ${(error as Error).message}`);
    return null;
  }
}
