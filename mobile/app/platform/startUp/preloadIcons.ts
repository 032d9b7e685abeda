import type { PreloadIcons } from './preloadIcons.types';

/** The icons are part of the installed application. */
export const preloadIcons: PreloadIcons = async () => {};
