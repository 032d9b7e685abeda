import type { ReactElement } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';

export type CachedImageProps = {
  source: { uri?: string };
  /** Sizes, place and corners; the tint is a property of its own. */
  style?: StyleProp<ImageStyle>;
  resizeMode?: 'contain' | 'cover' | 'stretch' | 'center';
  /** At which edge of its place the picture stands, when that is wider. */
  contentPosition?: 'left' | 'right';
  /** Shown until the picture has loaded, and in place of one that can't be loaded. */
  defaultSource?: { uri: string };
  tintColor?: string;
  priority?: 'low' | 'normal' | 'high';
  /** The picture is not in the cache: it is being fetched. */
  onProgress?: () => void;
  onLoad?: () => void;
  /** Loaded or failed. */
  onLoadEnd?: () => void;
  onError?: () => void;
  accessibilityLabel?: string;
  testID?: string;
};

/** A picture from the web, kept in memory and on disk. */
export type CachedImageComponent = (props: CachedImageProps) => ReactElement;

export type PreloadImages = (addresses: string[]) => void;

/** What the toolkit calls `resizeMode`, in the words of the web. */
export const CONTENT_FIT = {
  contain: 'contain',
  cover: 'cover',
  stretch: 'fill',
  center: 'none',
} as const;
