/** Keeps only the first item for each key. */
export function uniqueBy<Item>(items: readonly Item[], keyOf: (item: Item) => string) {
  const byKey = new Map<string, Item>();
  for (const item of items) if (!byKey.has(keyOf(item))) byKey.set(keyOf(item), item);
  return [...byKey.values()];
}
