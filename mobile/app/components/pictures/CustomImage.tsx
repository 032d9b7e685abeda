import { memo } from 'react';
import { Image, type ImageSourcePropType } from 'react-native';
import { CachedImage } from '../../platform/controls/CachedImage';
import type { CachedImageProps } from '../../platform/controls/CachedImage.types';
import { PLACEHOLDER_PIXEL_IMAGE } from './placeholderPixelImage';

export type CustomImageProps = Omit<CachedImageProps, 'source'> & {
  source?: ImageSourcePropType | { uri?: string | null } | string | null;
  /** The picture's address if `source` doesn't contain one. */
  webSrc?: string | null;
};

const PLACEHOLDER = { uri: PLACEHOLDER_PIXEL_IMAGE };

function addressOf(source: CustomImageProps['source']) {
  if (typeof source === 'string') return source;
  return source && typeof source === 'object' && 'uri' in source ? source.uri : undefined;
}

const isWebAddress = (address?: string | null) => !!address?.includes('http');

function isSamePicture(shown: CustomImageProps, next: CustomImageProps) {
  const names = Object.keys(next) as (keyof CustomImageProps)[];
  if (names.length !== Object.keys(shown).length) return false;
  // Callers create a new `source` object at every render, so the address is compared, not the
  // object.
  return names.every(
    name =>
      next[name] === shown[name] ||
      (name === 'source' &&
        !!addressOf(next.source) &&
        addressOf(next.source) === addressOf(shown.source)),
  );
}

/** Shows a picture of the application itself, or one from the web, which is cached. */
export const CustomImage = memo(function CustomImage({
  source,
  webSrc,
  ...picture
}: CustomImageProps) {
  const address = addressOf(source) ?? webSrc;
  if (isWebAddress(address)) {
    return (
      <CachedImage
        defaultSource={PLACEHOLDER}
        resizeMode="contain"
        {...picture}
        source={{ uri: address ?? undefined }}
      />
    );
  }
  const { priority, onProgress, contentPosition, ...own } = picture;
  return <Image {...own} source={source as ImageSourcePropType} />;
}, isSamePicture);
