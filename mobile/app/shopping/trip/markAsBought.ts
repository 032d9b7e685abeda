import { CHECKOUT_CART_MANUALLY_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import { sendChanges } from '../../core/data/connection';
import { request } from '../../core/data/send';
import { expectSuccess } from '../../core/toast/failures';

/** Marks the list items that were bought with a retailer's cart as bought. */
export async function markAsBought(cartId: string, slItemIds: string[]) {
  await sendChanges();
  expectSuccess(await request(CHECKOUT_CART_MANUALLY_MUTATION, { cartId, slItemIds }));
}
