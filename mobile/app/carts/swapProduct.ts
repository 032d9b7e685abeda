import type { VariablesOf } from '../core/graphql/graphql';
import { send } from '../core/graphql/send';
import { appStore } from '../core/store/appStore';
import { swappingCartItem } from '../shoppingList/shoppingState';
import {
  SWAP_SHOPPING_CART_ITEM_MUTATION,
  SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION,
} from './catalog/cartChangesCatalog';
import { readCart } from './readCart';

/**
 * Puts another product in a line's place. Resolves once that is stored, and to nothing if it isn't. The
 * line counts as being swapped until the cart has been read again, also when the screen has been left.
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

/** Puts a product behind what no line of the cart covers. */
export async function fillMissing(
  swap: VariablesOf<typeof SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION>,
) {
  const answer = await send(SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION, swap);
  if (answer) readCart(swap.cartId);
  return answer;
}
