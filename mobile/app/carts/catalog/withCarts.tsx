import type { WatchQueryFetchPolicy } from '@apollo/client';
import { FOLLOWS_AT_REST, useQuery } from '../../core/graphql/useQuery';
import {
  CART_QUERY,
  CARTS_DETAILS_QUERY,
  CARTS_QUERY,
  SWAPPABLE_PRODUCTS_QUERY,
} from './cartsCatalog';

/** The household's list as a cart of each store nearby. The prices wait until the user has stopped ticking. */
export const useCarts = (fetchPolicy?: WatchQueryFetchPolicy) =>
  useQuery(CARTS_QUERY, { fetchPolicy, context: FOLLOWS_AT_REST });

export const useCartsDetails = (fetchPolicy: WatchQueryFetchPolicy = 'network-only') =>
  useQuery(CARTS_DETAILS_QUERY, { fetchPolicy });

export const useCart = (cartId?: string, fetchPolicy?: WatchQueryFetchPolicy) =>
  useQuery(CART_QUERY, {
    variables: { cartId: Number(cartId) },
    fetchPolicy,
    skip: !cartId,
  });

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
