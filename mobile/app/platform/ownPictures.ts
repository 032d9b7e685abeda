import type { FetchOwnPictures } from './ownPictures.types';

/** They came with the application. */
export const fetchOwnPictures: FetchOwnPictures = () => {};
