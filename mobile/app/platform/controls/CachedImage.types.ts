import type { ReactElement } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';

export type CachedImageProps = {
  source: { uri?: string };
  /** The size, position and corners. The tint has its own prop. */
  style?: StyleProp<ImageStyle>;
  resizeMode?: 'contain' | 'cover' | 'stretch' | 'center';
  /** The side to which the picture is aligned if its box is wider. */
  contentPosition?: 'left' | 'right';
  /** Shown until the picture has loaded, and also if it can't be loaded. */
  defaultSource?: { uri: string };
  tintColor?: string;
  priority?: 'low' | 'normal' | 'high';
  /** Called when the picture isn't in the cache and must be downloaded. */
  onProgress?: () => void;
  onLoad?: () => void;
  /** Called when the picture has loaded or failed. */
  onLoadEnd?: () => void;
  onError?: () => void;
  accessibilityLabel?: string;
  testID?: string;
};

/** A picture from the web, which is kept in memory and on disk. */
export type CachedImageComponent = (props: CachedImageProps) => ReactElement;

export type PreloadImages = (addresses: string[]) => void;

/** Translates React Native's `resizeMode` into the web's `object-fit`. */
export const CONTENT_FIT = {
  contain: 'contain',
  cover: 'cover',
  stretch: 'fill',
  center: 'none',
} as const;
