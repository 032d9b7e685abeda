import type { WatchQueryFetchPolicy } from '@apollo/client';
import { FOLLOWS_AT_REST, useQuery } from '../../core/graphql/useQuery';
import { withHook } from '../../core/withHook';
import {
  CART_QUERY,
  CARTS_DETAILS_QUERY,
  CARTS_QUERY,
  SWAPPABLE_PRODUCTS_QUERY,
} from './cartsCatalog';

/** The household's list as a cart of each store nearby. The prices wait until the user has stopped ticking. */
export const useCarts = (fetchPolicy?: WatchQueryFetchPolicy) =>
  useQuery(CARTS_QUERY, { fetchPolicy, context: FOLLOWS_AT_REST });

const getWithCartsQuery = (fetchPolicy?: WatchQueryFetchPolicy) =>
  withHook(() => ({ shoppingCartsQuery: useCarts(fetchPolicy) }));
export const withCartsQuery = getWithCartsQuery();
export const withCartsQueryCacheOnly = getWithCartsQuery('cache-only');
export const withCartsQueryNetworkOnly = getWithCartsQuery('network-only');

export const useCartsDetails = (fetchPolicy: WatchQueryFetchPolicy = 'network-only') =>
  useQuery(CARTS_DETAILS_QUERY, { fetchPolicy });

export const useCart = (cartId?: string, fetchPolicy?: WatchQueryFetchPolicy) =>
  useQuery(CART_QUERY, {
    variables: { cartId: Number(cartId) },
    fetchPolicy,
    skip: !cartId,
  });

type OneCart = {
  cartId?: string;
  route?: { params?: { cartId?: string; fetchPolicy?: WatchQueryFetchPolicy } };
};
export const withCartQuery = withHook(({ cartId, route }: OneCart) => ({
  shoppingCartQuery: useCart(route?.params?.cartId || cartId, route?.params?.fetchPolicy),
}));

/** What could stand in place of a cart's line, or fill what no line covers. */
type Swap = {
  cartId: string;
  /** Has no id where the cart has no line yet. */
  item?: { node: { id?: string } };
  searchQuery?: string;
};

export const useSwappableProducts = ({ cartId, item, searchQuery }: Swap) =>
  useQuery(SWAPPABLE_PRODUCTS_QUERY, {
    variables: {
      cartId: Number(cartId),
      itemId: item?.node.id ? Number(item.node.id) : undefined,
      searchQuery,
    },
    fetchPolicy: 'network-only',
  });
