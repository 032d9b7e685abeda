import type { InMemoryCache, NormalizedCacheObject } from '@apollo/client';

// Every recipe, product and search that somebody has ever opened would stay in the cache, and each
// start reads all of it before it shows anything.

/**
 * The answers that were read or received since the start, the latest last, by the names under which
 * the cache stores them.
 */
const used = new Set<string>();

export function noteUse(storeFieldName: string) {
  used.delete(storeFieldName);
  used.add(storeFieldName);
}

/**
 * How many answers of each kind stay although nobody has used them since the start, because
 * kitchens may have no connection.
 */
const MOST_UNUSED = 100;

const fieldOf = (storeFieldName: string) => storeFieldName.split('(', 1)[0];

/**
 * Removes the answers that nobody has used for the longest time. Whatever is on screen has been
 * used since the start.
 */
export function forgetUnusedAnswers(cache: InMemoryCache) {
  const latestFirst = Object.keys(cache.extract().ROOT_QUERY ?? {}).reverse();
  const counts = new Map<string, number>();
  const forgotten = new Set<string>();
  for (const name of latestFirst) {
    if (used.has(name)) continue;
    const count = (counts.get(fieldOf(name)) ?? 0) + 1;
    counts.set(fieldOf(name), count);
    if (count > MOST_UNUSED) forgotten.add(name);
  }
  if (forgotten.size === 0) return;
  cache.modify({
    fields: (known, { storeFieldName, DELETE }) => (forgotten.has(storeFieldName) ? DELETE : known),
  });
}

/** Puts the answers in the order of their last use, in which later starts forget them. */
export function inOrderOfUse(records: NormalizedCacheObject): NormalizedCacheObject {
  const { ROOT_QUERY } = records;
  if (!ROOT_QUERY) return records;
  const names = Object.keys(ROOT_QUERY).filter(name => !used.has(name));
  for (const name of used) if (name in ROOT_QUERY) names.push(name);
  const answers = Object.fromEntries(names.map(name => [name, ROOT_QUERY[name]]));
  return { ...records, ROOT_QUERY: answers as typeof ROOT_QUERY };
}
