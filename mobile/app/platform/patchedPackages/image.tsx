import type { ReactElement } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { unstable_createElement } from 'react-native-web';
import { CachedImage } from '../controls/CachedImage';
import type { CachedImageProps } from '../controls/CachedImage.types';
import { keepIcon, loadedIcon } from './loadedIcons';

type Look = Pick<CachedImageProps, 'resizeMode' | 'tintColor'>;

type Props = Omit<CachedImageProps, 'source' | 'style'> & {
  source?: string | { uri?: string; width?: number; height?: number };
  style?: StyleProp<Omit<ImageStyle, keyof Look> & Look>;
};

/**
 * Without it, browsers show a picture in its own size, even if two opposite sides have their
 * places.
 */
const lengthBetween = (start: unknown, end: unknown) =>
  typeof start === 'number' && typeof end === 'number'
    ? (`calc(100% - ${start + end}px)` as `${number}%`)
    : undefined;

/**
 * Replaces React Native Web's `Image`, which has a state and three elements for each icon, and
 * renders them again when the icon has loaded. This can go when it renders a single element.
 */
export default function Image({ source, style, ...picture }: Props): ReactElement {
  const { uri, width, height } = typeof source === 'string' ? { uri: source } : (source ?? {});
  const { tintColor, resizeMode, ...place } = StyleSheet.flatten(style) ?? {};
  const { onLoad, ...look } = { tintColor, resizeMode, ...picture };
  const size = {
    height: height ?? lengthBetween(place.top, place.bottom),
    width: width ?? lengthBetween(place.left, place.right),
  };
  // Only the application's own pictures come with their size.
  const isIcon = !!uri && !!width;
  const icon = isIcon && !onLoad && loadedIcon(uri, look);
  if (icon) return unstable_createElement('div', { style: [icon, styles.icon, size, style] });
  return CachedImage({
    ...look,
    source: { uri },
    style: [isIcon && styles.icon, size, style],
    onLoad: () => {
      if (isIcon) keepIcon(uri);
      onLoad?.();
    },
  });
}

// A press belongs to the button around an icon: it would be lost if the icon was drawn anew
// meanwhile.
const styles = StyleSheet.create({ icon: { pointerEvents: 'none' } });
