import { preloadImages } from './CachedImage';
import type { PreloadIcons } from './preloadIcons.types';

export const preloadIcons: PreloadIcons = async () => {
  const { ICON_ADDRESSES } = await import('./iconAddresses.web');
  preloadImages(ICON_ADDRESSES);
};
