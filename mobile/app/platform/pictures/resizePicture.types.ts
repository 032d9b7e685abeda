/** Saves a copy as JPEG that fits into the given size, and returns its local address. */
export type ResizePicture = (
  picture: string,
  maxWidth: number,
  maxHeight: number,
) => Promise<string>;
