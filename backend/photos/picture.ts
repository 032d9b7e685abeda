/** The brightness of each point, row after row: 0 is black, 255 white. */
export type Picture = { points: Uint8Array; width: number; height: number };

export const WHITE = 255;

export const blackPicture = (width: number, height: number): Picture => ({
  points: new Uint8Array(width * height),
  width,
  height,
});
