/**
 * Returns an address under which the picture is also found after a restart of the application,
 * within the given size.
 */
export type LastingPicture = (
  picture: string,
  maxWidth: number,
  maxHeight: number,
) => Promise<string>;
