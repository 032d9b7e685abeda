import type { ShoppingCartEdge } from '../carts/catalog/cartsCatalog';
import { missingItems } from '../carts/missingItems';
import type { ShoppingListItemEdge } from '../shoppingList/catalog/shoppingListCatalog';
import { countRows } from '../shoppingList/listItems';

/** With more list items than this, an empty cart means that the back end is still building it. */
const LONG_LIST = 5;

/** Returns what the card of a store tells. `toBuy` is what is still to buy. */
function cardOf(cart: ShoppingCartEdge, toBuy: readonly ShoppingListItemEdge[]) {
  const missing = missingItems(cart.node, toBuy);
  const isEmpty = missing.length === toBuy.length && !cart.node.totalPrice;
  return {
    cart,
    missing: countRows(missing),
    isBeingBuilt: isEmpty && toBuy.length > LONG_LIST,
  };
}

/**
 * Returns the preferred store's card first, then those of the carts that lack least of the list, and
 * equal ones by price.
 */
export const cardsOf = (
  carts: readonly ShoppingCartEdge[],
  toBuy: readonly ShoppingListItemEdge[],
  defaultStoreId?: string,
) =>
  carts
    .map(cart => cardOf(cart, toBuy))
    .sort((one, other) => {
      const isPreferred = ({ cart }: typeof one) => Number(cart.node.store.id === defaultStoreId);
      // Carts without a price come last.
      const price = ({ cart }: typeof one) => cart.node.totalPrice || Number.MAX_VALUE;
      return (
        isPreferred(other) - isPreferred(one) ||
        one.missing - other.missing ||
        price(one) - price(other)
      );
    });
