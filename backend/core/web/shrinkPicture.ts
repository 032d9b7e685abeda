import sharp from 'sharp';

/** Enough for a face beside a text, also on phones with three pixels to a point. */
const SIZE = 300;
/** A small file can contain a huge picture. */
const MOST_POINTS = 60_000_000;

/** Returns a small square version of the picture in this file. */
export const shrinkPicture = (file: string) =>
  sharp(file, { limitInputPixels: MOST_POINTS })
    .autoOrient()
    .resize({ width: SIZE, height: SIZE, withoutEnlargement: true })
    .webp()
    .toBuffer();
