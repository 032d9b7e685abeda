import { readFile } from 'node:fs/promises';
import sharp from 'sharp';

/** Enough for a face beside a text, also on phones with three pixels to a point. */
const SIZE = 300;
/** A small file can contain a huge picture. */
const MOST_POINTS = 60_000_000;
/** AVIF takes several times as long to read, and more memory. */
const MOST_POINTS_OF_AVIF = 30_000_000;

/** Enough for the whole width of a tablet. */
const LARGEST_SIDE = 1600;
/**
 * Long pictures, such as those of a whole page, keep more of their length, so that
 * their text stays legible.
 */
const LARGEST_LENGTH = 8000;

async function compact(contents: Buffer) {
  // Browsers also show a picture whose end is missing.
  const picture = sharp(contents, { limitInputPixels: MOST_POINTS, failOn: 'none' });
  const { format, width, height, exif, xmp, iptc } = await picture.metadata();
  if (format === 'heif' && width * height > MOST_POINTS_OF_AVIF) throw new Error('Too large');
  const smaller = Math.min(
    1,
    LARGEST_SIDE / Math.sqrt(width * height),
    LARGEST_LENGTH / Math.max(width, height),
  );
  const side = Math.max(1, Math.round(smaller * Math.max(width, height)));
  const encoded = await picture
    .autoOrient()
    .resize({ width: side, height: side, fit: 'inside', withoutEnlargement: true })
    .webp({ quality: 80 })
    .toBuffer();
  // They can tell where a photo was taken.
  const hasNotes = Boolean(exif ?? xmp ?? iptc);
  return hasNotes || encoded.length < contents.length ? encoded : contents;
}

/**
 * Returns a picture in a form of some hundred kilobytes, without the notes that its file may
 * contain. Returns null if there is no picture in it that anybody could see.
 */
export async function compactPicture(file: string) {
  const contents = await readFile(file);
  return compact(contents).catch(() => null);
}

/** Returns a small square version of the picture in this file. */
export const shrinkPicture = (file: string) =>
  sharp(file, { limitInputPixels: MOST_POINTS })
    .autoOrient()
    .resize({ width: SIZE, height: SIZE, withoutEnlargement: true })
    .webp()
    .toBuffer();
