import { preloadImages } from '../controls/CachedImage';
import type { FetchOwnPictures } from './ownPictures.types';

// Converted to text, a picture of the bundle is its address.
export const fetchOwnPictures: FetchOwnPictures = pictures => preloadImages(pictures.map(String));
