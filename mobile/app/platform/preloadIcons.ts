import type { PreloadIcons } from './preloadIcons.types';

/** They are part of the installed application. */
export const preloadIcons: PreloadIcons = async () => {};
