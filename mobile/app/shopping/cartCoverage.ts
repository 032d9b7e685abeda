import type { ShoppingCartEdge } from '../carts/catalog/cartsCatalog';
import type { ShoppingListItemEdge } from '../shoppingList/catalog/shoppingListCatalog';

export const countToBuy = (items: readonly ShoppingListItemEdge[]) =>
  items.filter(({ node }) => node.onTheList && !node.completed).length;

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
