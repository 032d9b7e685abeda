import { memory } from '../../platform/memory';
import { garbageCollectCache } from '../graphql/client';

const SHORT_OF_MEMORY = 0.2;

/** Frees memory: pictures, when it runs short, and cached server data that nothing refers to. */
export async function checkAndClearCache() {
  try {
    const usage = await memory.usage();
    if (usage && usage.largest - usage.used <= usage.largest * SHORT_OF_MEMORY) {
      await memory.emptyImageCaches();
    }
    garbageCollectCache();
  } catch {
    // The next call tries again.
  }
}
