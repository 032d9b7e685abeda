import { client } from '../core/graphql/client';
import { saveInOrder } from '../core/session/savesInOrder';
import { expectSuccess } from '../core/toast/failures';
import { LIST_CHANGES } from '../shoppingList/saveListChanges';
import { CHECKOUT_CART_MANUALLY_MUTATION } from './catalog/cartChangesCatalog';

/** Marks the list items that were bought with a retailer's cart as bought. */
export async function checkOutCart(cartId: string, slItemIds: string[]) {
  const { data } = await saveInOrder(LIST_CHANGES, () =>
    client.mutate({
      mutation: CHECKOUT_CART_MANUALLY_MUTATION,
      variables: { cartId, slItemIds },
    }),
  );
  expectSuccess(data?.checkoutCartManually);
}
