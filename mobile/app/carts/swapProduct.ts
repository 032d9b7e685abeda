import type { VariablesOf } from '../core/data/graphql';
import { send } from '../core/data/send';
import { appStore } from '../core/store/appStore';
import { swappingCartItem } from '../shoppingList/shoppingState';
import {
  SWAP_SHOPPING_CART_ITEM_MUTATION,
  SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION,
} from './catalog/cartChangesCatalog';
import { readCart } from './readCart';

/**
 * Replaces a cart item's product. Resolves to undefined when that failed. The cart item is marked
 * as being swapped until the cart has been read again, even if the user has left the screen.
 */
export async function swapProduct(swap: VariablesOf<typeof SWAP_SHOPPING_CART_ITEM_MUTATION>) {
  const { itemId: cartItemId, cartId } = swap;
  const mark = (swapping: boolean) => appStore.dispatch(swappingCartItem({ cartItemId, swapping }));
  mark(true);
  const answer = await send(SWAP_SHOPPING_CART_ITEM_MUTATION, swap);
  if (answer) readCart(cartId).then(() => mark(false));
  else mark(false);
  return answer;
}

/** Adds a product for a list item that the cart doesn't cover. */
export async function fillMissing(
  swap: VariablesOf<typeof SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION>,
) {
  const answer = await send(SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION, swap);
  if (answer) readCart(swap.cartId);
  return answer;
}
