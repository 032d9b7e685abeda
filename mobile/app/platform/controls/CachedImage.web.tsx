import type { SyntheticEvent } from 'react';
import { StyleSheet } from 'react-native';
import { unstable_createElement } from 'react-native-web';
import { type CachedImageComponent, CONTENT_FIT, type PreloadImages } from './CachedImage.types';
import { tintFilter } from './tintFilter.web';

// A transparent pixel, because the browser would show its symbol for a broken picture, and a frame
// for one without an address.
const NOTHING = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

const KEPT_PICTURES = 100;
const kept = new Map<string, HTMLImageElement>();

/**
 * Browsers forget a picture when no element shows it, and would load it again if its
 * screen opens once more.
 */
function keepInMemory(address: string) {
  // A photo that was just taken can be large, and isn't loaded at all.
  if (!address.startsWith('http')) return;
  const picture = kept.get(address) ?? new window.Image();
  kept.delete(address);
  kept.set(address, picture);
  picture.src ||= address;
  const [oldest] = kept.keys();
  if (kept.size > KEPT_PICTURES) kept.delete(oldest);
}

// Renders a single element without state, because lists show hundreds of these.
export const CachedImage: CachedImageComponent = ({
  source: { uri },
  style,
  resizeMode = 'cover',
  contentPosition,
  defaultSource,
  tintColor,
  priority,
  onProgress,
  onLoad,
  onLoadEnd,
  onError,
  accessibilityLabel,
  testID,
}) => {
  return unstable_createElement('img', {
    // The key creates a new element for each address, so that a reused row never shows its former
    // picture.
    key: uri,
    ref: (image: HTMLImageElement | null) => {
      if (!image || image.complete) return;
      if (defaultSource) {
        image.style.backgroundImage = `url("${defaultSource.uri}")`;
        image.style.backgroundSize = 'cover';
      }
      onProgress?.();
    },
    src: uri || NOTHING,
    fetchPriority: priority === 'normal' ? undefined : priority,
    onLoad: ({ currentTarget }: SyntheticEvent<HTMLImageElement>) => {
      if (currentTarget.src === NOTHING) return;
      currentTarget.style.backgroundImage = '';
      keepInMemory(currentTarget.src);
      onLoad?.();
      onLoadEnd?.();
    },
    onError: ({ currentTarget: image }: SyntheticEvent<HTMLImageElement>) => {
      image.src = NOTHING;
      const loadAgain = () => {
        if (image.isConnected && uri) image.src = uri;
      };
      // Without a connection, nothing is known about the picture yet.
      if (navigator.onLine) onError?.();
      else window.addEventListener('online', loadAgain, { once: true });
      onLoadEnd?.();
    },
    alt: accessibilityLabel ?? '',
    draggable: false,
    testID,
    style: [
      styles.picture,
      fits[resizeMode],
      contentPosition && { objectPosition: contentPosition },
      style,
      tintColor && { filter: tintFilter(tintColor) },
    ],
  });
};

const styles = StyleSheet.create({
  picture: {
    borderStyle: 'solid',
    borderWidth: 0,
    boxSizing: 'border-box',
    display: 'flex',
    flexShrink: 0,
    position: 'relative',
    zIndex: 0,
  },
});

const fits = StyleSheet.create(
  Object.fromEntries(Object.entries(CONTENT_FIT).map(([mode, objectFit]) => [mode, { objectFit }])),
);

export const preloadImages: PreloadImages = addresses => {
  for (const address of addresses) new window.Image().src = address;
};
