import { TRANSFER_CART_MUTATION } from '../carts/catalog/cartChangesCatalog';
import {
  RETAILER_CART_ITEMS_COUNT_QUERY,
  type ShoppingCartNode,
} from '../carts/catalog/cartsCatalog';
import { track } from '../core/analytics/track';
import { client } from '../core/graphql/client';
import type { ResultOf } from '../core/graphql/graphql';
import { logError } from '../core/logging/log';
import { reasonOf } from '../core/toast/failures';
import { alert } from '../platform/alert';
import { ACCESS_TOKEN_QUERY } from '../retailers/catalog/storeConnectionsCatalog';

// A retailer's token opens the customer's account there, so no answer and no request with one is cached.

/** Resolves to nothing if the user has to sign in at the retailer; `webToken` proves that they have. */
export async function askForToken(storeId: string, webToken?: string) {
  const { data } = await client.query({
    query: ACCESS_TOKEN_QUERY,
    variables: { storeId, webToken },
    fetchPolicy: 'no-cache',
  });
  return data?.accessToken ?? undefined;
}

export const isSignInExpired = (reason = '') => /session|unauthorized/i.test(reason);

async function countItemsThere(cartId: string, accessToken: string) {
  const { data } = await client.query({
    query: RETAILER_CART_ITEMS_COUNT_QUERY,
    variables: { cartId, accessToken },
    fetchPolicy: 'no-cache',
  });
  return data?.retailerCartItemsCount;
}

/** Whether what the user has in the retailer's cart stays. Who can't tell how much it is asks. */
export async function askWhetherToKeepItems({ id, store }: ShoppingCartNode, accessToken: string) {
  try {
    if ((await countItemsThere(id, accessToken)) === 0) return false;
  } catch (error) {
    logError(error);
    // The transfer is about to be refused for the same reason, which needs no question.
    if (isSignInExpired(reasonOf(error))) return true;
  }
  const answer = await alert(
    '',
    `Would you like to keep any existing items in your ${store.name} cart?`,
    [{ text: 'Keep' }, { text: 'Replace' }],
  );
  return answer === 'Keep';
}

export const reportTransfer = ({ id, totalPrice, storeLocation, store }: ShoppingCartNode) =>
  track('TRANSFER_CART_TO_RETAILER', {
    cart_id: id,
    total_price: String(totalPrice),
    store_location_id: storeLocation?.id,
    store_name: store.name,
  });

export type RefusedItem = NonNullable<
  ResultOf<typeof TRANSFER_CART_MUTATION>['transferCart']['itemsNotTransferred']
>[number];

/** Puts the cart into the user's own at the retailer. Sent once more, it doubles nothing there. */
export async function sendCart(cart: ShoppingCartNode, accessToken: string, keepItems: boolean) {
  const { data } = await client.mutate({
    mutation: TRANSFER_CART_MUTATION,
    variables: { cartId: cart.id, accessToken, keepItems },
    fetchPolicy: 'no-cache',
  });
  const answer = data?.transferCart;
  if (answer?.success) reportTransfer(cart);
  return { success: false, ...answer };
}
