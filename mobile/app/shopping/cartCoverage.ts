import type { ShoppingCartEdge } from '../carts/catalog/cartsCatalog';
import type { ShoppingListItemEdge } from '../shoppingList/catalog/shoppingListCatalog';

export const itemsToBuy = (items: readonly ShoppingListItemEdge[]) =>
  items.filter(({ node }) => node.onTheList && !node.completed);

/**
 * Returns how many of the items a cart covers. It has nothing yet of what was just added. Missing
 * items of one food count once.
 */
export function countCovered(items: readonly ShoppingListItemEdge[], { node }: ShoppingCartEdge) {
  const covered = new Set(node.coveredItemIds);
  const missing = items.filter(item => !covered.has(item.node.id));
  return items.length - new Set(missing.map(item => item.node.coreIngredient?.id ?? item)).size;
}

type Covered = { cart: ShoppingCartEdge; covered: number };

/**
 * Sorts the preferred store first, then the carts that cover most of the list, and equal ones by
 * price.
 */
export const sortCarts = (carts: readonly Covered[], defaultStoreId?: string) =>
  carts.toSorted((one, other) => {
    const isPreferred = ({ cart }: Covered) => Number(cart.node.store.id === defaultStoreId);
    // Carts without a price come last.
    const price = ({ cart }: Covered) => cart.node.totalPrice || Number.MAX_VALUE;
    return (
      isPreferred(other) - isPreferred(one) ||
      other.covered - one.covered ||
      price(one) - price(other)
    );
  });
