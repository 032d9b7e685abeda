import { loadFont } from '../startUp/loadFonts';

const loading = new Map<string, Promise<void>>();
const loaded = new Set<string>();

export const isLoaded = (family: string) => loaded.has(family);

async function load(family: string, file: number) {
  try {
    await loadFont(family, file);
    loaded.add(family);
  } finally {
    // After a failure, the next icon tries again.
    loading.delete(family);
  }
}

/**
 * Replaces how the icons load their font in browsers. `expo-font` would bring the whole core of Expo's native modules
 * into the first screen. This can go when it doesn't need that in browsers.
 */
export async function loadAsync(files: Record<string, number>) {
  for (const [family, file] of Object.entries(files)) {
    if (isLoaded(family)) continue;
    if (!loading.has(family)) loading.set(family, load(family, file));
    await loading.get(family);
  }
}
