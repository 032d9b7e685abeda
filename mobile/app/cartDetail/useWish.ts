import { findCartItem, getSlItemFormattedQuantity, getSlItemName } from '../carts/cartItems';
import type { ShoppingCartNode } from '../carts/catalog/cartsCatalog';
import { useShoppingList } from '../shoppingList/catalog/useShoppingList';
import { missingIngredients } from './cartSections';
import { missingQuantity } from './components/MissingCartItem';

export type Wish = {
  /** What the list contains: "Milk". */
  name: string;
  /** A text such as " - 2 pounds", or nothing when the list contains no amount. */
  amount: string;
  /** The cart item that is bought for it, unless the cart has none. */
  line?: ShoppingCartNode['shoppingcartitemSet']['edges'][number];
  /** The list item to fill if there is no cart item. */
  slItemId: string;
};

/**
 * Returns what a cart has for these list items now. `isGone` is true when nothing is to be bought
 * for them any longer.
 */
export function useWish(cart: ShoppingCartNode | null | undefined, slItemIds: readonly string[]) {
  const { data: list } = useShoppingList();
  const line = findCartItem(cart?.shoppingcartitemSet.edges, slItemIds);
  const missing =
    cart && !line
      ? missingIngredients(cart, list?.shoppingList?.shoppinglistitemSet.edges ?? []).find(
          ({ items }) => items.some(({ node }) => slItemIds.includes(node.id)),
        )
      : undefined;

  let wish: Wish | undefined;
  if (line) {
    const [slItemId] = slItemIds;
    wish = {
      name: getSlItemName(line),
      amount: getSlItemFormattedQuantity(line),
      line,
      slItemId,
    };
  } else if (missing) {
    const [{ node }] = missing.items;
    wish = { name: node.title, amount: missingQuantity(missing), slItemId: node.id };
  }
  return { wish, isGone: cart !== undefined && !!list && !wish };
}
