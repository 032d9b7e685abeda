import type { ApolloClient } from '@apollo/client';
import { useApolloClient } from '@apollo/client/react';
import type { VariablesOf } from '../../core/graphql/graphql';
import { useSend } from '../../core/graphql/useSend';
import { logError } from '../../core/logging/log';
import { appStore } from '../../core/store/appStore';
import { withHook } from '../../core/withHook';
import { swappingCartItem } from '../../shoppingList/shoppingState';
import {
  ADD_CART_ITEM_MUTATION,
  ADD_MANUAL_CART_ITEM_MUTATION,
  CHANGE_CART_LOCATION_MUTATION,
  CHECKOUT_CART_MUTATION,
  DELETE_CART_ITEM_MUTATION,
  DELETE_MANUAL_CART_ITEM_MUTATION,
  EDIT_CART_ITEM_MUTATION,
  MARK_CART_AS_TRANSFERRED_MUTATION,
  SWAP_SHOPPING_CART_ITEM_MUTATION,
  SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION,
  TRANSFER_CART_MUTATION,
} from './cartChangesCatalog';
import { CART_QUERY } from './cartsCatalog';

const cartQuery = (cartId: string) => ({
  query: CART_QUERY,
  variables: { cartId: Number(cartId) },
});

export const useEditCartItem = () => useSend(EDIT_CART_ITEM_MUTATION);
export const withEditCartItemMutation = withHook(() => ({
  editShoppingCartItem: useEditCartItem(),
}));

export const useDeleteCartItem = () => useSend(DELETE_CART_ITEM_MUTATION);
export const withDeleteCartItemMutation = withHook(() => ({
  deleteShoppingCartItem: useDeleteCartItem(),
}));

/** Puts a removed line back. */
export const useAddCartItem = () => useSend(ADD_CART_ITEM_MUTATION);
export const withAddCartItemMutation = withHook(() => ({ addShoppingCartItem: useAddCartItem() }));

export const useChangeCartLocation = () => useSend(CHANGE_CART_LOCATION_MUTATION);
export const withChangeCartLocationMutation = withHook(() => ({
  changeShoppingCartLocation: useChangeCartLocation(),
}));

export const useAddManualCartItem = () => useSend(ADD_MANUAL_CART_ITEM_MUTATION);
export const withAddManualShoppingCartItem = withHook(() => ({
  addManualShoppingCartItem: useAddManualCartItem(),
}));

export const useDeleteManualCartItem = () => useSend(DELETE_MANUAL_CART_ITEM_MUTATION);
export const withDeleteManualShoppingCartItem = withHook(() => ({
  deleteManualShoppingCartItem: useDeleteManualCartItem(),
}));

const unmarkSwaps = () => appStore.dispatch(swappingCartItem({}));

/** Reads the cart after a swap, also when the screen has been left since. */
function readSwappedCart(client: ApolloClient, cartId: string) {
  client
    .query({ ...cartQuery(cartId), fetchPolicy: 'network-only' })
    .catch(logError)
    .finally(unmarkSwaps);
}

/** Resolves once the swap is stored; the cart is read again afterwards. */
export function useSwapCartItem() {
  const client = useApolloClient();
  return async (variables: VariablesOf<typeof SWAP_SHOPPING_CART_ITEM_MUTATION>) => {
    appStore.dispatch(swappingCartItem({ cartItemId: variables.itemId, swapping: true }));
    try {
      const result = await client.mutate({ mutation: SWAP_SHOPPING_CART_ITEM_MUTATION, variables });
      readSwappedCart(client, variables.cartId);
      return result;
    } catch (error) {
      unmarkSwaps();
      throw error;
    }
  };
}
export const withSwapShoppingCartItemMutation = withHook(() => ({
  swapShoppingCartItem: useSwapCartItem(),
}));

/** Fills what no line of the cart covers. */
export function useSwapMissingCartItem() {
  const client = useApolloClient();
  return async (variables: VariablesOf<typeof SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION>) => {
    const result = await client.mutate({
      mutation: SWAP_SHOPPING_CART_MISSING_ITEM_MUTATION,
      variables,
    });
    readSwappedCart(client, variables.cartId);
    return result;
  };
}
export const withSwapShoppingCartMissingItemMutation = withHook(() => ({
  swapShoppingCartMissingItem: useSwapMissingCartItem(),
}));

export const useTransferCart = () => useSend(TRANSFER_CART_MUTATION);
export const withTransferCartMutation = withHook(() => ({ transferCart: useTransferCart() }));

export const useMarkCartAsTransferred = () => useSend(MARK_CART_AS_TRANSFERRED_MUTATION);
export const withMarkCartAsTransferredMutation = withHook(() => ({
  markCartAsTransferred: useMarkCartAsTransferred(),
}));

export const withCheckoutCartMutation = withHook(() => ({
  checkoutCart: useSend(CHECKOUT_CART_MUTATION),
}));
