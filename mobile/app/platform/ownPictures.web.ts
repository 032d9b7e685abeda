import { preloadImages } from './CachedImage';
import type { FetchOwnPictures } from './ownPictures.types';

// As text, a picture of the bundle is its address.
export const fetchOwnPictures: FetchOwnPictures = pictures => preloadImages(pictures.map(String));
