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
  // One that can't be fetched now is asked for again when it is shown.
  Image.prefetch(addresses, 'memory-disk').catch(() => {});
};
