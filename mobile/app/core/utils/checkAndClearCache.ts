import { memory } from '../../platform/memory';
import { garbageCollectCache } from '../graphql/client';

const SHORT_OF_MEMORY = 0.2;

/** Gives back what can be fetched again: pictures when memory runs short, unused server data. */
export async function checkAndClearCache() {
  try {
    const usage = await memory.usage();
    if (usage && usage.largest - usage.used <= usage.largest * SHORT_OF_MEMORY) {
      await memory.emptyImageCaches();
    }
    garbageCollectCache();
  } catch {
    // Nothing is lost: the next call tries again.
  }
}
