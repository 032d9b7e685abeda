import { Image } from 'expo-image';
import { type CachedImageComponent, CONTENT_FIT, type PreloadImages } from './CachedImage.types';

export const CachedImage: CachedImageComponent = ({
  source,
  resizeMode = 'cover',
  defaultSource,
  ...picture
}) => (
  <Image
    {...picture}
    cachePolicy="memory-disk"
    contentFit={CONTENT_FIT[resizeMode]}
    placeholder={defaultSource}
    placeholderContentFit="cover"
    recyclingKey={source.uri}
    source={source}
  />
);

export const preloadImages: PreloadImages = addresses => {
  // If a picture can't be loaded now, it is requested again when it is shown.
  Image.prefetch(addresses, 'memory-disk').catch(() => {});
};
