import { FontDisplay, loadAsync } from 'expo-font';
import type { LoadFonts } from './loadFonts.types';

// The files come over the network: texts show at once in the system's face and change when they are here.
export const loadFonts: LoadFonts = async files => {
  const swapping = Object.entries(files).map(([family, uri]) => [
    family,
    { uri, display: FontDisplay.SWAP },
  ]);
  loadAsync(Object.fromEntries(swapping)).catch(() => {
    // The system's face stays.
  });
};
