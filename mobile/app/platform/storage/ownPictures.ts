import type { FetchOwnPictures } from './ownPictures.types';

/** The pictures are part of the installed application. */
export const fetchOwnPictures: FetchOwnPictures = () => {};
