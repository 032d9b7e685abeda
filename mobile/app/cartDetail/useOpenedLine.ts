import { findCartItem, getSlItemIds } from '../carts/cartItems';
import { useCloseWhenGone } from '../components/sheets/useCloseWhenGone';

/**
 * What a sheet or a screen about a cart item keeps of it. It looks up the rest when it needs it.
 */
export type OpenedLine = { cartId: string; slItemIds: readonly string[] };

type LineOfItems = Parameters<typeof getSlItemIds>[0];

export const openedLine = (cartId: string, line: LineOfItems): OpenedLine => ({
  cartId,
  slItemIds: getSlItemIds(line),
});

/**
 * What the user reads when something about a cart closes. The cart itself is gone if a housemate
 * has moved to another ZIP code.
 */
export const whyGone = (cart?: object | null) =>
  cart ? 'The item is no longer in your cart' : 'Your household no longer has a cart at this store';

/**
 * For sheets. Returns the cart item as it is now. The sheet closes when the cart, which is
 * undefined until it is known, no longer has it.
 */
export function useOpenedLine<Line extends LineOfItems>(
  cart: { shoppingcartitemSet: { edges: readonly Line[] } } | null | undefined,
  slItemIds: readonly string[],
) {
  const line = findCartItem(cart?.shoppingcartitemSet.edges, slItemIds);
  useCloseWhenGone(cart !== undefined && !line, whyGone(cart));
  return line;
}
