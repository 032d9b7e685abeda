import { loadAsync } from 'expo-font';
import type { DownloadFonts, LoadFont, LoadFonts } from './loadFonts.types';

// The files are part of the application, so this takes only milliseconds. It must finish first,
// because texts that are already visible keep their font.
export const loadFonts: LoadFonts = files => loadAsync(files);

export const loadFont: LoadFont = (family, file) => loadAsync({ [family]: file });

export const downloadFonts: DownloadFonts = () => {};
