import { memory } from '../../../../platform/storage/memory';
import { garbageCollectCache } from './client';

const SHORT_OF_MEMORY = 0.2;

/** Removes cached data that nothing refers to, and also cached pictures when memory is short. */
export async function checkAndClearCache() {
  try {
    const usage = await memory.usage();
    if (usage && usage.largest - usage.used <= usage.largest * SHORT_OF_MEMORY) {
      await memory.emptyImageCaches();
    }
    garbageCollectCache();
  } catch {
    // Memory can be freed at the next call.
  }
}
