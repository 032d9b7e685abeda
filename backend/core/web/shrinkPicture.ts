import sharp from 'sharp';

/** Enough for a face beside a text, also on phones with three pixels to a point. */
const SIZE = 300;
/** A small file can contain a huge picture. */
const MOST_POINTS = 60_000_000;

/** Enough for the whole width of a tablet. */
const LARGEST_SIDE = 1600;

/** Returns a picture in a form of some hundred kilobytes, without anything else that its file contains. */
export const compactPicture = (file: string) =>
  sharp(file, { limitInputPixels: MOST_POINTS })
    .autoOrient()
    .resize({ width: LARGEST_SIDE, height: LARGEST_SIDE, fit: 'inside', withoutEnlargement: true })
    .webp({ quality: 80 })
    .toBuffer();

/** Returns a small square version of the picture in this file. */
export const shrinkPicture = (file: string) =>
  sharp(file, { limitInputPixels: MOST_POINTS })
    .autoOrient()
    .resize({ width: SIZE, height: SIZE, withoutEnlargement: true })
    .webp()
    .toBuffer();
