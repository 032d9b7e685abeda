import type { ReactElement } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { CachedImage } from '../controls/CachedImage';
import type { CachedImageProps } from '../controls/CachedImage.types';

type Look = Pick<CachedImageProps, 'resizeMode' | 'tintColor'>;

type Props = Omit<CachedImageProps, 'source' | 'style'> & {
  source?: string | { uri?: string; width?: number; height?: number };
  style?: StyleProp<Omit<ImageStyle, keyof Look> & Look>;
};

/**
 * Replaces React Native Web's `Image`, which has a state and three elements for each icon, and renders them again
 * when the icon has loaded. This can go when it renders a single element.
 */
export default function Image({ source, style, ...picture }: Props): ReactElement {
  const { uri, width, height } = typeof source === 'string' ? { uri: source } : (source ?? {});
  const { tintColor, resizeMode } = StyleSheet.flatten(style) ?? {};
  return CachedImage({
    tintColor,
    resizeMode,
    ...picture,
    source: { uri },
    style: [{ height, width }, style],
  });
}
