import { isToBuy } from '../shoppingList/listItems';

type Item = { node: Parameters<typeof isToBuy>[0]['node'] & { id: string } };

/**
 * Returns what is still to buy and not in the cart: the store doesn't have it, or it was written
 * since the cart was read. The store's card counts this, and the cart shows it.
 */
export function missingItems<Each extends Item>(
  { coveredItemIds }: { coveredItemIds: readonly string[] },
  items: readonly Each[],
) {
  const covered = new Set(coveredItemIds);
  return items.filter(item => isToBuy(item) && !covered.has(item.node.id));
}
