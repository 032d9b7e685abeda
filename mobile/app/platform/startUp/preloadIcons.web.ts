import type { PreloadIcons } from './preloadIcons.types';

const loaded = (address: string) =>
  new Promise(resolve => {
    const icon = new window.Image();
    icon.onload = icon.onerror = resolve;
    icon.src = address;
  });

export const preloadIcons: PreloadIcons = async () => {
  const { ICON_ADDRESSES } = await import('./iconAddresses.web');
  // One after the other, because requesting all at once would stop a slow phone for a moment.
  for (const address of ICON_ADDRESSES) await loaded(address);
};
