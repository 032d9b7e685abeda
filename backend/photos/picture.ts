import sharp, { type Sharp } from 'sharp';

/** The brightness of each point, row after row: 0 is black, 255 white. */
export type Picture = { points: Uint8Array; width: number; height: number };

export const WHITE = 255;

export const blackPicture = (width: number, height: number): Picture => ({
  points: new Uint8Array(width * height),
  width,
  height,
});

const MOST_POINTS = 60_000_000;

/** Opens a photo upright. One that would need too much memory can't be read. */
export const opened = (photo: Uint8Array) =>
  sharp(photo, { limitInputPixels: MOST_POINTS }).autoOrient();

export async function inGrey(photo: Sharp): Promise<Picture> {
  const { data, info } = await photo.greyscale().raw().toBuffer({ resolveWithObject: true });
  return { points: new Uint8Array(data), width: info.width, height: info.height };
}
