import { settings } from '../settings.ts';

/** The address of this server for what leaves it without a request, such as a mail. */
export const ownAddress = () => settings.publicUrl ?? `http://localhost:${settings.port}`;

/**
 * Whether somebody has sent the picture, or has named its address. The others come
 * with the application.
 */
export const isUploaded = (path: string | null) =>
  path !== null && (path.startsWith('/files/') || URL.canParse(path));

/** Returns the address of a picture that was uploaded or comes with the application. */
export const pictureAddress = (path: string) =>
  URL.canParse(path) ? path : ownAddress() + (path.startsWith('/') ? path : `/static/${path}`);
