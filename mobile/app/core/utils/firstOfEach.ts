/** Leaves out what has the same key as an earlier item. */
export function firstOfEach<Item>(items: readonly Item[], keyOf: (item: Item) => string) {
  const byKey = new Map<string, Item>();
  for (const item of items) if (!byKey.has(keyOf(item))) byKey.set(keyOf(item), item);
  return [...byKey.values()];
}
