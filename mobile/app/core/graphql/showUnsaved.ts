import { client } from './client';

let changesShown = 0;

/**
 * Shows a change that isn't saved yet wherever the records are on screen. Returns the function that
 * takes it off again, so that what is stored comes to light.
 */
export function showUnsaved(cacheIds: readonly string[], change: object) {
  const { cache } = client;
  changesShown += 1;
  const layer = `unsaved change ${changesShown}`;
  const fields = Object.fromEntries(
    Object.entries(change).map(([name, value]) => [name, () => value]),
  );
  cache.batch({
    optimistic: layer,
    update: layered => {
      for (const id of cacheIds) layered.modify({ id, fields });
    },
  });
  return () => cache.removeOptimistic(layer);
}
