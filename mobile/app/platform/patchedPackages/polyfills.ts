/**
 * Adds JavaScript functions that a phone's engine may lack. Each one can be removed when the engine
 * of the oldest supported build has it. Existing functions stay as they are.
 */
function fill<Holder extends object>(holder: Holder, functions: Partial<Record<string, unknown>>) {
  for (const [name, value] of Object.entries(functions)) {
    if (!(name in holder)) Object.defineProperty(holder, name, { value, writable: true });
  }
}

function groupIntoMap<Item, Key>(items: Iterable<Item>, keyOf: (item: Item, index: number) => Key) {
  const groups = new Map<Key, Item[]>();
  let index = 0;
  for (const item of items) {
    const key = keyOf(item, index++);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

export function addPolyfills() {
  fill(Map, { groupBy: groupIntoMap });
  fill(Object, {
    groupBy: <Item>(items: Iterable<Item>, keyOf: (item: Item, index: number) => PropertyKey) =>
      Object.fromEntries(groupIntoMap(items, keyOf)),
  });
  fill(Promise, {
    withResolvers: () => {
      let resolve: unknown;
      let reject: unknown;
      const promise = new Promise((onResolve, onReject) => {
        resolve = onResolve;
        reject = onReject;
      });
      return { promise, resolve, reject };
    },
  });
  fill(Array.prototype, {
    toSorted(this: unknown[], compare?: (a: unknown, b: unknown) => number) {
      return [...this].sort(compare);
    },
    toReversed(this: unknown[]) {
      return [...this].reverse();
    },
  });
}
