import { StyleSheet, type ViewStyle } from 'react-native';
import type { CachedImageProps } from '../controls/CachedImage.types';
import { tintFilter } from '../controls/tintFilter.web';

const SIZES = { contain: 'contain', cover: 'cover', stretch: '100% 100%', center: 'auto' };

/** The application's own pictures that have loaded. They stay in memory. */
const icons = new Map<string, HTMLImageElement>();
const styles = new Map<string, ViewStyle>();

export function keepIcon(address: string) {
  if (icons.has(address)) return;
  const icon = new window.Image();
  icon.src = address;
  icons.set(address, icon);
}

/**
 * Returns a style that draws an icon as a background if it has loaded before, and has no props but
 * its look. Lists show dozens of icons: an `img` would load each one again, and report that it has.
 */
export function loadedIcon(address: string, look: Omit<CachedImageProps, 'source' | 'style'>) {
  const { resizeMode = 'cover', tintColor, ...others } = look;
  const isPlain = Object.values(others).every(value => value === undefined);
  if (!isPlain || !icons.has(address)) return undefined;
  const key = [address, resizeMode, tintColor].join(' ');
  const known = styles.get(key);
  if (known) return known;
  const drawn = {
    backgroundImage: `url("${address}")`,
    backgroundPosition: 'center',
    backgroundRepeat: 'no-repeat',
    backgroundSize: SIZES[resizeMode],
    filter: tintColor && tintFilter(tintColor),
    flexShrink: 0,
    position: 'relative',
    zIndex: 0,
  };
  const { icon } = StyleSheet.create({ icon: drawn as ViewStyle });
  styles.set(key, icon);
  return icon;
}
