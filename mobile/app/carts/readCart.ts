import { readNow } from '../core/data/read';
import { CART_QUERY } from './catalog/cartsCatalog';

/**
 * Reads a cart again after a change. A failure is ignored, because the change is saved, and the
 * screens read the cart again when the connection is back.
 */
export const readCart = (cartId: string) =>
  readNow(CART_QUERY, { cartId: Number(cartId) }).catch(() => undefined);

/** Returns the cart as it is now, or undefined if it is gone or can't be read. */
export const existingCart = async (cartId: string) =>
  (await readCart(cartId))?.shoppingCart ?? undefined;
