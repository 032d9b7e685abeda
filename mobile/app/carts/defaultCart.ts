import { useMemo } from 'react';
import { useUserQuery } from '../core/user/useUser';
import type { FullCartEdge, ShoppingCartEdge } from './catalog/cartsCatalog';
import { useCart, useCarts } from './catalog/useCarts';

/** Returns the id of the household's preferred store, and its cart, which `skip` doesn't read yet. */
export function useDefaultCart(options?: { skip: boolean }) {
  const shoppingCartsQuery = useCarts(options);
  const userQuery = useUserQuery();
  const carts = shoppingCartsQuery.data?.shoppingCarts.edges;
  const defaultStoreId = userQuery.data?.me?.household?.preferredStore?.id;
  const defaultCart: ShoppingCartEdge | undefined =
    defaultStoreId === undefined
      ? undefined
      : carts?.find(({ node }) => node.store.id === defaultStoreId);
  const isUnknown = [shoppingCartsQuery, userQuery].some(({ data, error }) => !data && !error);
  return {
    defaultCart,
    defaultCartLoading: isUnknown,
    defaultStoreId,
    shoppingCartsQuery,
    userQuery,
  };
}

/** Returns the preferred store's cart with its items, as soon as they are known. */
export function useFullDefaultCart() {
  const { defaultCart } = useDefaultCart();
  const cart = useCart(defaultCart?.node.id).data?.shoppingCart;
  return useMemo((): FullCartEdge | undefined => (cart ? { node: cart } : undefined), [cart]);
}
