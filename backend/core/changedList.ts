/**
 * Returns a list after additions and removals. Whoever sends the whole list in place of these takes
 * back what another device has changed.
 */
export const changedList = <Item>(
  list: readonly Item[],
  added?: readonly Item[] | null,
  removed?: readonly Item[] | null,
) => [...new Set([...list, ...(added ?? [])])].filter(item => !removed?.includes(item));
