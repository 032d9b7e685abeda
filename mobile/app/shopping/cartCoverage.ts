import type { ShoppingCartEdge } from '../carts/catalog/cartsCatalog';
import type { ShoppingListItemEdge } from '../shoppingList/catalog/shoppingListCatalog';

export const idsToBuy = (items: readonly ShoppingListItemEdge[]) =>
  items.filter(({ node }) => node.onTheList && !node.completed).map(({ node }) => node.id);

/** How many of the list's items the cart's lines cover, also those that the user has taken out. */
export function countCovered({ node }: ShoppingCartEdge, itemIds: readonly string[]) {
  const covered = new Set(
    node.shoppingcartitemSet.edges
      .filter(({ node: line }) => line.inTheCart || line.manuallyRemoved)
      .flatMap(({ node: line }) => line.shoppingCartItemShoppingListItems.edges)
      .map(({ node: item }) => item.id),
  );
  return itemIds.filter(id => covered.has(id)).length;
}

type Covered = { cart: ShoppingCartEdge; covered: number };

/** The preferred store first, then who has most of the list, of these the cheapest. */
export const sortCarts = (carts: readonly Covered[], defaultStoreId?: string) =>
  carts.toSorted((one, other) => {
    const isPreferred = ({ cart }: Covered) => Number(cart.node.store.id === defaultStoreId);
    // A cart without a price comes last.
    const price = ({ cart }: Covered) => cart.node.totalPrice || Number.MAX_VALUE;
    return (
      isPreferred(other) - isPreferred(one) ||
      other.covered - one.covered ||
      price(one) - price(other)
    );
  });
