import sharp from 'sharp';

/** Enough for a face beside a text, also on phones with three pixels to a point. */
const SIZE = 300;
/** A small file can contain a huge picture. */
const MOST_POINTS = 60_000_000;

/** Enough for the whole width of a tablet. */
const LARGEST_SIDE = 1600;
/** Long pictures, such as those of a whole page, keep more of their length, so that their text stays legible. */
const LARGEST_LENGTH = 8000;

/** Returns a picture in a form of some hundred kilobytes, without anything else that its file contains. */
export async function compactPicture(file: string) {
  const picture = sharp(file, { limitInputPixels: MOST_POINTS });
  const { width, height } = await picture.metadata();
  const smaller = Math.min(
    1,
    LARGEST_SIDE / Math.sqrt(width * height),
    LARGEST_LENGTH / Math.max(width, height),
  );
  const side = Math.max(1, Math.round(smaller * Math.max(width, height)));
  return picture
    .autoOrient()
    .resize({ width: side, height: side, fit: 'inside', withoutEnlargement: true })
    .webp({ quality: 80 })
    .toBuffer();
}

/** Returns a small square version of the picture in this file. */
export const shrinkPicture = (file: string) =>
  sharp(file, { limitInputPixels: MOST_POINTS })
    .autoOrient()
    .resize({ width: SIZE, height: SIZE, withoutEnlargement: true })
    .webp()
    .toBuffer();
