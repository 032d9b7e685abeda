import { TRANSFER_CART_MUTATION } from '../../carts/catalog/cartChangesCatalog';
import {
  AUTHORIZATION_URL_QUERY,
  RETAILER_CART_ITEMS_COUNT_QUERY,
  type ShoppingCartNode,
} from '../../carts/catalog/cartsCatalog';
import { track } from '../../core/analytics/track';
import { client } from '../../core/data/client';
import type { ResultOf } from '../../core/data/graphql';
import { logError } from '../../core/logging/log';
import { appStore } from '../../core/store/appStore';
import { reasonOf } from '../../core/toast/failures';
import { alert } from '../../platform/controls/alert';
import { ACCESS_TOKEN_QUERY } from '../../retailers/catalog/storeConnectionsCatalog';
import { storeResponsesArrived } from '../../retailers/uploads';
import { sentCart } from '../../shoppingList/shoppingState';

// A retailer's token gives access to the user's account there. So no request or answer with a token
// is cached.

/**
 * Resolves to undefined when the user must sign in at the retailer. `webToken` proves that this has
 * been done.
 */
export async function askForToken(storeId: string, webToken?: string) {
  await storeResponsesArrived();
  const { data } = await client.query({
    query: ACCESS_TOKEN_QUERY,
    variables: { storeId, webToken },
    fetchPolicy: 'no-cache',
  });
  return data?.accessToken ?? undefined;
}

/** Resolves to the page on which the user allows the transfer, with a new secret at each call. */
export async function askForAuthorizationUrl(cartId: string) {
  const { data } = await client.query({
    query: AUTHORIZATION_URL_QUERY,
    variables: { cartId: Number(cartId) },
    fetchPolicy: 'no-cache',
  });
  return data?.shoppingCart?.store.authorizationUrl ?? undefined;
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

/**
 * Resolves to whether products that are already in the retailer's cart should stay. Asks the user,
 * unless that cart is known to be empty.
 */
export async function askWhetherToKeepItems({ id, store }: ShoppingCartNode, accessToken: string) {
  try {
    if ((await countItemsThere(id, accessToken)) === 0) return false;
  } catch (error) {
    logError(error);
    // The transfer will fail for the same reason, so the question is needless.
    if (isSignInExpired(reasonOf(error))) return true;
  }
  const answer = await alert(
    '',
    `Would you like to keep any existing items in your ${store.name} cart?`,
    [{ text: 'Keep' }, { text: 'Replace' }],
  );
  return answer === 'Keep';
}

export function noteTransfer({ id, totalPrice, storeLocation, store }: ShoppingCartNode) {
  appStore.dispatch(sentCart(id));
  track('TRANSFER_CART_TO_RETAILER', {
    cart_id: id,
    total_price: String(totalPrice),
    store_location_id: storeLocation?.id,
    store_name: store.name,
  });
}

export type RefusedItem = NonNullable<
  ResultOf<typeof TRANSFER_CART_MUTATION>['transferCart']['itemsNotTransferred']
>[number];

/**
 * Transfers the cart to the user's account at the retailer. Repeating it doesn't duplicate
 * products.
 */
export async function sendCart(cart: ShoppingCartNode, accessToken: string, keepItems: boolean) {
  const { data } = await client.mutate({
    mutation: TRANSFER_CART_MUTATION,
    variables: { cartId: cart.id, accessToken, keepItems },
    fetchPolicy: 'no-cache',
  });
  const answer = data?.transferCart;
  if (answer?.success) noteTransfer(cart);
  return { success: false, ...answer };
}
