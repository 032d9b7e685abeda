import { CHECKOUT_CART_MANUALLY_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import { request } from '../../core/graphql/send';
import { saveInOrder } from '../../core/session/savesInOrder';
import { expectSuccess } from '../../core/toast/failures';
import { LIST_CHANGES } from '../../shoppingList/changes/saveListChanges';

/** Marks the list items that were bought with a retailer's cart as bought. */
export async function markAsBought(cartId: string, slItemIds: string[]) {
  const answer = await saveInOrder(LIST_CHANGES, () =>
    request(CHECKOUT_CART_MANUALLY_MUTATION, { cartId, slItemIds }),
  );
  expectSuccess(answer);
}
