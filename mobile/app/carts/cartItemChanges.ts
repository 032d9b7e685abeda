import {
  type Answer,
  change,
  defineChange,
  PAUSE_AFTER_LAST_PRESS_MS,
  type Post,
} from '../core/data/change';
import { useIsBeingSent } from '../core/data/unsent';
import { createSignal, useSignal } from '../core/store/signal';
import type { Maybe } from '../core/utils/maybe';
import { roundToHundredths } from '../core/utils/units';
import {
  ADD_CART_ITEM_MUTATION,
  ADD_MANUAL_CART_ITEM_MUTATION,
  DELETE_CART_ITEM_MUTATION,
  DELETE_MANUAL_CART_ITEM_MUTATION,
  EDIT_CART_ITEM_MUTATION,
} from './catalog/cartChangesCatalog';
import { readCart } from './readCart';

export type CartItemChange = { cartId: string; itemId: string } & (
  | {
      quantity: number;
      /** What the user saw. If others have changed it since, the difference counts. */
      shownQuantity?: number;
      /** The new price of the whole quantity, shown until the cart is read again. */
      price?: number;
      /** Also changes the list items that the cart item covers. */
      increaseSlItemsQuantity?: boolean;
    }
  | {
      inTheCart: boolean;
      /** The user had added the product to the cart, and not to the list. */
      isManual?: boolean;
    }
);

/** The carts that are being read again after a change. */
const cartsBeingRead = createSignal<readonly string[]>([]);

/** Prices and totals come from the back end. */
async function readChangedCart({ cartId }: { cartId: string }) {
  cartsBeingRead.set([...cartsBeingRead.get(), cartId]);
  await readCart(cartId);
  const cartIds = cartsBeingRead.get();
  const place = cartIds.indexOf(cartId);
  cartsBeingRead.set(cartIds.filter((_, index) => index !== place));
}

function sendItem({ cartId, itemId, ...made }: CartItemChange, post: Post): Promise<Answer> {
  if ('quantity' in made) {
    const { price: _, ...edit } = made;
    return post(EDIT_CART_ITEM_MUTATION, { cartId, itemId, ...edit });
  }
  if (made.inTheCart) return post(ADD_CART_ITEM_MUTATION, { cartId, itemId });
  return made.isManual
    ? post(DELETE_MANUAL_CART_ITEM_MUTATION, { cartId, itemId })
    : post(DELETE_CART_ITEM_MUTATION, { cartId, itemId });
}

export const CART_ITEM = defineChange<CartItemChange>({
  name: 'cart item',
  recordIds: ({ itemId }) => [`ShoppingCartItemNode:${itemId}`],
  fields: made => {
    if ('inTheCart' in made) {
      return { inTheCart: made.inTheCart, manuallyRemoved: !made.inTheCart };
    }
    const { quantity, price } = made;
    return price === undefined ? { quantity } : { quantity, price };
  },
  send: sendItem,
  join(earlier, later) {
    if (earlier.itemId !== later.itemId || !('quantity' in earlier)) return;
    // A removal replaces a quantity that hasn't been sent.
    return 'quantity' in later ? { ...later, shownQuantity: earlier.shownQuantity } : later;
  },
  pauseMs: made => ('quantity' in made && made.quantity ? PAUSE_AFTER_LAST_PRESS_MS : 0),
  onSaved: readChangedCart,
});

export const changeCartItem = (made: CartItemChange) => change(CART_ITEM, made);

export type CountedItem = { node: { id: string; quantity?: Maybe<number>; price?: Maybe<number> } };

type NewQuantity = {
  quantity: number;
  shownQuantity: number;
  increaseSlItemsQuantity?: boolean;
};

/** Changes how much of a product is in the cart. Its price follows at once. */
export function changeCartItemQuantity(cartId: string, { node }: CountedItem, made: NewQuantity) {
  // `price` is for the whole quantity.
  const priceOfOne = (node.price ?? 0) / (node.quantity || 1);
  const price = roundToHundredths(priceOfOne * made.quantity);
  return changeCartItem({ cartId, itemId: node.id, price, ...made });
}

export type CartProduct = { cartId: string; productId: string };

/** Names the change that adds a product, because its cart item has no id yet. */
export const cartProductId = ({ cartId, productId }: CartProduct) => `${cartId} ${productId}`;

export const CART_PRODUCT = defineChange<CartProduct & { price: number }>({
  name: 'product for cart',
  recordIds: product => [cartProductId(product)],
  send: (product, post) => post(ADD_MANUAL_CART_ITEM_MUTATION, product),
  lost: () => 'A product could not be added to your cart, because it no longer exists',
});

/**
 * While this is true, the back end computes the total. Without a connection, the total consists of
 * the prices that the device knows.
 */
export function useIsCartChanging(cartId: string) {
  const isUnsent = useIsBeingSent(CART_ITEM, made => made.cartId === cartId);
  const isReading = useSignal(cartsBeingRead).includes(cartId);
  return isUnsent || isReading;
}
